using System;
using System.IO;
using System.Security.Cryptography;

namespace Vantro.Engine.Content;

/// <summary>A bundle on its way from the disk or a server. All that is said here changes only between frames.</summary>
public sealed class BundleRequest : IWait
{
    private readonly WebRequest? web;
    private readonly FileSink? sink;
    private readonly string url = "";
    private readonly int version;
    private readonly bool keepsOnly;

    private BundleRequest(string path, int version)
    {
        this.version = version;
        Open(path);
    }

    private BundleRequest(string url, int version, bool keepsOnly)
    {
        (this.url, this.version, this.keepsOnly) = (url, version, keepsOnly);
        sink = new FileSink(BundleCache.NewFile());
        web = new WebRequest(url, "GET") { Name = "bundle " + Path.GetFileName(url), DownloadHandler = sink };
        web.Send();
        MainThread.Post(Look);
    }

    public bool IsDone { get; private set; }

    /// <summary>From 0 to 1.</summary>
    public float Progress { get; private set; }

    public ulong DownloadedBytes { get; private set; }

    /// <summary>The HTTP status; 200 for what needed no server.</summary>
    public long ResponseCode { get; private set; }

    public bool IsNetworkError { get; private set; }

    /// <summary>Null when all went well.</summary>
    public string? Error { get; private set; }

    /// <summary>Null while it isn't done, after an error, and when the bundle was only to be kept.</summary>
    public AssetBundle? Bundle { get; private set; }

    bool IWait.KeepWaiting => !IsDone;

    /// <param name="path">A file that ships with the program.</param>
    /// <param name="version">Its <see cref="BundleVersion"/>: another one is damaged. 0 takes it as it is.</param>
    public static BundleRequest FromFile(string path, int version = 0) => new(path, version);

    /// <param name="url">Where the bundle lies.</param>
    /// <param name="version">Its <see cref="BundleVersion"/>. It is kept under it and found without a download the next time; 0 for neither.</param>
    /// <param name="keepOnly">Brings it into the cache and doesn't open it.</param>
    public static BundleRequest FromServer(string url, int version, bool keepOnly = false) =>
        BundleCache.Contains(url, version) && !keepOnly ? new BundleRequest(BundleCache.PathOf(url, version), version) : new BundleRequest(url, version, keepOnly);

    public void Abort()
    {
        if (!IsDone)
        {
            web?.Abort();
            Fail("The request was taken back.");
        }
    }

    private void Look()
    {
        if (IsDone)
        {
            return;
        }

        DownloadedBytes = web!.DownloadedBytes;
        Progress = sink!.Length > 0 ? Math.Min((float)DownloadedBytes / sink.Length, 1) : 0;
        if (!web.IsDone)
        {
            MainThread.Post(Look);
            return;
        }

        ResponseCode = web.ResponseCode;
        if (web.IsNetworkError || ResponseCode != 200)
        {
            IsNetworkError = web.IsNetworkError;
            Fail(IsNetworkError ? "The connection broke." : $"The server answered {ResponseCode}.");
            return;
        }

        if (version != 0 && sink.Version != version)
        {
            Fail("The server has sent something else.");
            return;
        }

        Open(sink.Close());
    }

    /// <summary>Works beside the frames: to look through a large bundle takes longer than one of them.</summary>
    private void Open(string path) =>
        Activity.Run("bundle " + Path.GetFileName(path), () =>
        {
            AssetBundle? opened = null;
            string? error = null;
            try
            {
                if (web is null && version != 0 && BundleVersion.OfFile(path) != version)
                {
                    throw new InvalidDataException("The bundle is damaged.");
                }

                path = web is null || version == 0 ? path : BundleCache.Keep(path, url, version);
                opened = keepsOnly ? null : AssetBundle.Open(path);
            }
            catch (Exception e)
            {
                error = e.Message;
            }

            MainThread.Post(() =>
            {
                Finish(opened, error);
                // Nobody looks again for what has no version, and a damaged copy would be found again and again. An open bundle reads on.
                if (version == 0 || error is not null)
                {
                    BundleCache.Forget(path);
                }
            });
        });

    private void Finish(AssetBundle? opened, string? error)
    {
        if (IsDone)
        {
            EngineObject.DestroyNow(opened);
        }
        else if (error is not null)
        {
            Fail(error);
        }
        else
        {
            (Bundle, ResponseCode, Progress, IsDone) = (opened, 200, 1, true);
        }
    }

    private void Fail(string error)
    {
        (Error, IsDone) = (error, true);
        if (sink is not null)
        {
            File.Delete(sink.Close());
        }
    }

    /// <summary>Writes the body to a file while it comes in, however large it is.</summary>
    private sealed class FileSink(string path) : DownloadHandler
    {
        // Without a buffer a full disk shows while the body comes in, and not when the file is closed.
        private readonly FileStream file = File.Create(path, bufferSize: 0);
        private readonly IncrementalHash hash = IncrementalHash.CreateHash(HashAlgorithmName.SHA256);

        public long Length { get; private set; }

        /// <summary>The version of what has come in so far.</summary>
        public int Version => BundleVersion.FromHash(hash.GetCurrentHash());

        public override void ReceiveContentLength(long length) => Length = length;

        public override bool ReceiveData(byte[] data, int length)
        {
            file.Write(data, 0, length);
            hash.AppendData(data, 0, length);
            return true;
        }

        public override byte[] GetData() => File.ReadAllBytes(path);

        public string Close()
        {
            file.Dispose();
            hash.Dispose();
            return path;
        }
    }
}
