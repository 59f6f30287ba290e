using System;
using System.IO;
using System.Linq;
using System.Security.Cryptography;
using System.Text;
using Orvex.LocalServer.Http;

namespace Orvex.LocalServer.Sinks;

/// <summary>An object store for what devices tell their developers: logs. It lies below DIR/logs/devices.</summary>
[Route("PUT /diagnostics/{path...}")]
internal sealed class DeviceFiles(ServerAddress address, LocalServerOptions options, ServerLog log) : Handler
{
    private const int Longest = 100;

    public override Reply Answer(Call call)
    {
        CheckSignature(call);
        var names = call.Path["path"].Split('/');
        if (Array.Exists(names, static name => name.Length > Longest || name.StartsWith('.') || !name.All(static letter => char.IsAsciiLetterOrDigit(letter) || letter is '.' or '_' or '-')))
        {
            throw Refusal.Malformed("Such a name can't be stored.");
        }

        var file = Path.Combine([options.DataFolder, "logs", "devices", .. names]);
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        File.WriteAllBytes(file, call.Body);
        log.Note($"a device has sent {file}");
        return Reply.Empty;
    }

    /// <summary>AWS Signature Version 2, with the key that clients have.</summary>
    private void CheckSignature(Call call)
    {
        var text = $"PUT\n\n{call.Header("Content-Type")}\n{call.Header("Date")}\n/diagnostics/{call.Path["path"]}";
        var signature = Convert.ToBase64String(HMACSHA1.HashData(Encoding.UTF8.GetBytes(address.ApiKey), Encoding.UTF8.GetBytes(text)));
        if (!CryptographicOperations.FixedTimeEquals(Encoding.UTF8.GetBytes("AWS game:" + signature), Encoding.UTF8.GetBytes(call.Header("Authorization"))))
        {
            throw new Refusal(403, "SignatureDoesNotMatch", "Another key has signed this.");
        }
    }
}
