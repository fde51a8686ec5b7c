using System.Security.Cryptography.X509Certificates;
using System.Text.Json;

namespace Tarnwick.Framework;

/// <summary>Finds the certificate by which a server proves who it is, and encrypts its lines.</summary>
public static class SslConfigLoader
{
    sealed record Cert(string? Path, string? Password);

    static readonly JsonSerializerOptions format = new() { PropertyNameCaseInsensitive = true };

    /// <param name="path">A file that names the certificate's, and its password if it has one: {"path": "…", "password": "…"}.</param>
    public static X509Certificate2 LoadCertJson(string path)
    {
        var cert = JsonSerializer.Deserialize<Cert>(File.ReadAllText(path), format);
        return cert is { Path.Length: > 0 }
            ? X509CertificateLoader.LoadPkcs12FromFile(cert.Path, cert.Password ?? "")
            : throw new InvalidDataException($"{path} names no certificate: its \"path\" is missing.");
    }
}
