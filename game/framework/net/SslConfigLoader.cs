using System.Security.Cryptography.X509Certificates;
using System.Text.Json;

namespace Tarnwick.Framework;

/// <summary>Loads the certificate with which a server proves its identity and encrypts connections.</summary>
public static class SslConfigLoader
{
    sealed record Cert(string? Path, string? Password);

    static readonly JsonSerializerOptions format = new() { PropertyNameCaseInsensitive = true };

    /// <param name="path">A file with the certificate's path and its password, if it has one: {"path": "…", "password": "…"}.</param>
    public static X509Certificate2 LoadCertJson(string path)
    {
        var cert = JsonSerializer.Deserialize<Cert>(File.ReadAllText(path), format);
        return cert is { Path.Length: > 0 }
            ? X509CertificateLoader.LoadPkcs12FromFile(cert.Path, cert.Password ?? "")
            : throw new InvalidDataException($"{path} names no certificate: its \"path\" is missing.");
    }
}
