using System;
using System.IO;
using System.Security.Cryptography;
using System.Threading;
using Google.Protobuf;

namespace Vantro.Client.Localization;

/// <summary>
/// The texts of one language on the disk: one message, and beside it what was saved before. That copy stands in when the program
/// ended in the middle of a write. Runs on workers. A file with a single wrong byte is as good as none: the texts are fetched again.
/// </summary>
sealed class LocalizationCacheFile(string folder, string languageCode)
{
    // Behind the message stands its checksum, as a field that its readers don't know and skip.
    const byte ChecksumTag = (15 << 3) | 1;
    const int ChecksumSize = 1 + sizeof(ulong);

    /// <summary>A session may begin while the one before still saves.</summary>
    static readonly Lock Gate = new();

    readonly string _path = Path.Combine(folder, $"locale_{languageCode}.bin");

    string BackupPath => _path + ".bak";

    public bool Exists => File.Exists(_path);

    public IOResultData Save(byte[] data)
    {
        try
        {
            lock (Gate)
            {
                if (Exists)
                    File.Copy(_path, BackupPath, overwrite: true);
                File.WriteAllBytes(_path, [.. data, .. ChecksumOf(data)]);
            }

            return new IOResultData(IOResultCode.Ok, IOType.Save);
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            return new IOResultData(IOResultCode.IOError, IOType.Save, Describe("IO Exception occurred", exception));
        }
    }

    /// <summary>A backup that had to help becomes the main file. The result tells what is wrong with the backup when neither can be read.</summary>
    public IOResultData Load(out LocalizationCacheData? data)
    {
        lock (Gate)
        {
            if (TryRead(_path, out data).Code == IOResultCode.Ok)
                return new IOResultData(IOResultCode.Ok, IOType.Load);

            var result = TryRead(BackupPath, out data);
            if (result.Code == IOResultCode.Ok)
                PromoteBackup();
            return result;
        }
    }

    static IOResultData TryRead(string path, out LocalizationCacheData? data)
    {
        data = null;
        try
        {
            var bytes = File.ReadAllBytes(path);
            if (bytes.Length == 0)
                return new IOResultData(IOResultCode.IOError, IOType.Load, $"File read Error Occurred on {path} [NULL or EMPTY data]");

            if (bytes.Length < ChecksumSize || !ChecksumOf(bytes.AsSpan(..^ChecksumSize)).AsSpan().SequenceEqual(bytes.AsSpan(^ChecksumSize..)))
                return new IOResultData(IOResultCode.SerializationError, IOType.Load, $"{path} is damaged");

            data = LocalizationCacheData.Parser.ParseFrom(bytes);
            return new IOResultData(IOResultCode.Ok, IOType.Load);
        }
        catch (InvalidProtocolBufferException exception)
        {
            return new IOResultData(IOResultCode.SerializationError, IOType.Load, Describe("Deserialize Error Occurred", exception));
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            return new IOResultData(IOResultCode.IOError, IOType.Load, Describe("IO Exception occurred", exception));
        }
    }

    static byte[] ChecksumOf(ReadOnlySpan<byte> data) => [ChecksumTag, .. SHA256.HashData(data).AsSpan(0, sizeof(ulong))];

    void PromoteBackup()
    {
        try
        {
            File.Move(BackupPath, _path, overwrite: true);
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            Console.WriteLine(Describe("Main file failed to load - Error Occurred replacing the main file with the backup", exception));
        }
    }

    static string Describe(string what, Exception exception) =>
        $"{what} [Message:{exception.Message} Source:{exception.Source} TargetSite: {exception.TargetSite}]";
}
