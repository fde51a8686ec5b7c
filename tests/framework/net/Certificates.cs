using System.Security.Cryptography;
using System.Security.Cryptography.X509Certificates;

namespace Tarnwick.Tests.Framework.Net;

static class Certificates
{
    /// <summary>A self-signed certificate: trusted only by those who have it.</summary>
    public static X509Certificate2 Own()
    {
        using var key = RSA.Create(2048);
        var request = new CertificateRequest("CN=localhost", key, HashAlgorithmName.SHA256, RSASignaturePadding.Pkcs1);
        return request.CreateSelfSigned(new(2020, 1, 1, 0, 0, 0, default), new(2100, 1, 1, 0, 0, 0, default));
    }
}
