using System;
using System.IO;
using System.Linq;
using System.Security.Cryptography;
using System.Text;
using System.Threading;
using System.Threading.Tasks;
using Orvex.LocalServer.Http;

namespace Orvex.LocalServer.Sinks;

/// <summary>An object store for what devices tell their developers: logs. It lies below DIR/logs/devices, and keeps the newest.</summary>
[Route("PUT /diagnostics/{path...}")]
internal sealed class DeviceFiles(ServerAddress address, LocalServerOptions options, ServerLog log) : Handler, IPreparing, IReport
{
    private const int Longest = 100;
    private const long Most = 8L * RequestBody.Largest;

    // An empty file takes room too.
    private const long Least = 64 * 1024;

    private readonly Lock _writing = new();

    public override int LargestBody => RequestBody.Largest;

    public override void Admit(Call call) => CheckSignature(call);

    public Task Prepare(Call call)
    {
        var names = call.Path["path"].Split('/');
        if (Array.Exists(names, static name => name.Length > Longest || name.StartsWith('.') || !name.All(static letter => char.IsAsciiLetterOrDigit(letter) || letter is '.' or '_' or '-')))
        {
            throw Refusal.Malformed("Such a name can't be stored.");
        }

        var folder = Path.Combine(options.DataFolder, "logs", "devices");
        var file = Path.Combine([folder, .. names]);
        lock (_writing)
        {
            Directory.CreateDirectory(Path.GetDirectoryName(file)!);
            File.WriteAllBytes(file, call.Body);
            DropOldest(new DirectoryInfo(folder));
        }

        log.Note($"a device has sent {file}");
        return Task.CompletedTask;
    }

    public override Reply Answer(Call call) => Reply.Empty;

    /// <summary>A device says itself what it is called, so one limit holds for all of them together.</summary>
    private static void DropOldest(DirectoryInfo folder)
    {
        var room = Most;
        foreach (var file in folder.EnumerateFiles("*", SearchOption.AllDirectories).OrderByDescending(static file => file.LastWriteTimeUtc))
        {
            room -= Math.Max(file.Length, Least);
            if (room < 0)
            {
                file.Delete();
                for (var left = file.Directory!; left.FullName != folder.FullName && !left.EnumerateFileSystemInfos().Any(); left = left.Parent!)
                {
                    left.Delete();
                }
            }
        }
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
