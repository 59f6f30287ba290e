using System;
using System.Collections.Generic;
using System.Diagnostics.CodeAnalysis;
using System.IO;
using System.Linq;
using System.Numerics;
using System.Security.Cryptography;
using System.Text;

namespace Vantro.Client.Core;

/// <summary>
/// Fetches pictures by their address, one at a time, and keeps them in memory and on the disk. Those on the disk go when nobody
/// has asked for them for some days.
/// </summary>
public class DownloadCacheManager : Behaviour
{
    const string CacheDirName = "DownloadCacheManager";
    const string RequestHistoryKey = "DownloadCacheHistoryV2";
    const int DefaultStorageDays = 5;
    const int LargestCompressedSize = 512 * 1024;
    const int Ok = 200;
    const int NotFound = 404;
    const float _timeoutInSeconds = 15;
    const float _lowMemSizeLimitKB = 3.6f * 1024;
    const float _highMemLimitKB = 7.7f * 1024;

    readonly TextureMemory _memory = new();
    readonly List<DownloadRequest> _downloadQueue = new();
    readonly DiskAccessor _diskAccessor = new(CacheDirName);

    /// <summary>Who waits for a picture that a worker reads from the disk, by its file.</summary>
    readonly Dictionary<string, Action?> _readers = new();
    readonly byte[] _texturebuffer = new byte[LargestCompressedSize];

    /// <summary>Folders of servers that had a picture there, but no compressed one. They aren't asked for such again.</summary>
    readonly HashSet<string> _plainFolders = [];

    Dictionary<string, long>? _requestHistory;
    DownloadRequest? _activeDownload;
    WebRequest? _activeRequest;
    double _sentAt;
    bool _popupShowing;
    bool _wasCleared;

    /// <summary>
    /// Raised in the frame after the cache was cleared. Requests that were open then are never answered: whoever still wants the picture asks anew.
    /// </summary>
    public HubEvent Cleared;

    /// <summary>A picture has left the memory. All handlers go when the memory is cleared.</summary>
    public event Action<string> OnImageCacheRelease
    {
        add => _memory.Released += value;
        remove => _memory.Released -= value;
    }

    public string CachePath => _diskAccessor.FilePath;
    public int CachedFileCountDisk => _diskAccessor.FileCountOnDisk;
    public int CachedFileCountMemory => _memory.Count;
    public float CachedFileSizeKB => _memory.SizeKB;

    Dictionary<string, long> History => _requestHistory ??= UserPrefs.GetDictionary<string, long>(RequestHistoryKey, false) ?? new Dictionary<string, long>();

    protected override void OnCreated()
    {
        RefreshImageLimit();
        PlatformEvents.PlatformConfigUpdatedEvent += OnPlatformConfigUpdated;
    }

    protected override void OnUpdate()
    {
        if (_wasCleared)
        {
            _wasCleared = false;
            Cleared.Raise();
        }

        if (_activeDownload != null && _activeRequest != null)
            Advance(_activeDownload, _activeRequest);
        else if (_downloadQueue.Count > 0)
            StartNext();
    }

    protected override void OnPaused(bool paused) => SaveHistory();

    protected override void OnQuit() => SaveHistory();

    protected override void OnDestroyed()
    {
        ClearLoadedCache(false);
        SaveHistory();
    }

    public void RefreshImageLimit() => _memory.LimitKB = QualityManager.Instance.IsLowMemoryDevice ? _lowMemSizeLimitKB : _highMemLimitKB;

    /// <summary>Answers at once, with none, when the picture is here; otherwise it tells how far the download is.</summary>
    public ProgressData? DownloadOrGetObject(string? path, Action<string, Texture> onSuccess, Action onFail, Action onTimeout, bool compressed, bool keepInCache)
    {
        if (string.IsNullOrEmpty(path))
        {
            Debug.LogError("[DOWNLOAD CACHE MANAGER] DownloadOrGetObject() Path is null, Cannot allocate to _requestHistory with a null key ");
            onFail?.Invoke();
            return null;
        }
        History[path] = DateTimeUtils.UtcNow.Ticks;
        string key = GenerateFilenameFromURL(path, compressed);
        _memory.Touch(key);
        if (Find(path) is { } request)
        {
            request.Add(onSuccess, onFail, onTimeout);
            return request.ProgressData;
        }
        if (_memory.TryGet(key, keepInCache, out Texture? texture) || TryReadFromDisk(key, path, compressed, keepInCache, out texture))
        {
            onSuccess?.Invoke(key, texture);
            return null;
        }
        request = new DownloadRequest { Filename = key, Path = path, Compressed = compressed, KeepInCache = keepInCache };
        request.Add(onSuccess, onFail, onTimeout);
        _downloadQueue.Add(request);
        return request.ProgressData;
    }

    /// <summary>
    /// Lets a worker read a plain picture from the disk, since that takes long, and says when <see cref="DownloadOrGetObject"/> can answer without
    /// reading: at once if it is in memory.
    /// </summary>
    public void ReadAhead(string path, Action onRead)
    {
        string key = GenerateFilenameFromURL(path, false);
        if (_memory.TryGet(key, false, out _))
        {
            onRead();
            return;
        }

        bool isBeingRead = _readers.TryGetValue(key, out Action? readers);
        _readers[key] = readers + onRead;
        if (!isBeingRead)
            Activity.Run("picture " + path, () => ReadFromDisk(key));
    }

    public void CancelRead(string path, Action onRead)
    {
        string key = GenerateFilenameFromURL(path, false);
        if (_readers.TryGetValue(key, out Action? readers))
            _readers[key] = readers - onRead;
    }

    /// <summary>Whether the file is here, plain or compressed, and needn't be fetched.</summary>
    public bool IsStored(string path) => IsHere(Path.ChangeExtension(path, ".pkm"), true) || IsHere(path, false);

    /// <summary>The download goes on, but these hear nothing of it.</summary>
    public ProgressData? CancelGet(string path, Action<string, Texture> onSuccess, Action onFail, Action onTimeout)
    {
        DownloadRequest? request = Find(path);
        request?.Remove(onSuccess, onFail, onTimeout);
        return request?.ProgressData;
    }

    /// <summary>Lets go of all pictures but those that were asked for to stay, and of what is on its way.</summary>
    public static void ReleasePictures() => Hub.DownloadCacheManager.ClearLoadedCache(forceAll: false);

    public void ClearLoadedCache(bool forceAll)
    {
        End();
        _downloadQueue.Clear();
        _readers.Clear();
        _memory.Clear(forceAll);
        _wasCleared = true;
    }

    public void WipeCache() => _diskAccessor.WipeFolder();

    public bool ClearFromCacheIfNeeded(bool includeKeepInCache, float kbToClear) => _memory.MakeRoom(includeKeepInCache, kbToClear);

    static string GenerateFilenameFromURL(string url, bool compressed) =>
        Convert.ToHexStringLower(SHA1.HashData(Encoding.UTF8.GetBytes(url))) + (compressed ? ".pkm" : ".png");

    /// <summary>Null for what is no picture. Compressed ones are square, with half a byte a pixel.</summary>
    static Texture? Read(byte[] data, bool compressed)
    {
        if (compressed)
        {
            int side = (int)Math.Sqrt(2.0 * data.Length);
            return side >= 4 && BitOperations.IsPow2(side) && side * side == 2 * data.Length ? EtcPixels.Unpack(data, side, side) : null;
        }
        try
        {
            // Without a window nobody sees it.
            return AssetLibrary.PictureReader is { } read ? read(data) : new Texture(1, 1);
        }
        catch (InvalidDataException)
        {
            return null;
        }
    }

    public bool IsHere(string path, bool compressed)
    {
        string key = GenerateFilenameFromURL(path, compressed);
        return _memory.TryGet(key, false, out _) || _diskAccessor.DoesFileExistOnDisk(key);
    }

    DownloadRequest? Find(string path) => _activeDownload?.Path == path ? _activeDownload : _downloadQueue.Find(request => request.Path == path);

    /// <summary>A damaged file is deleted and fetched anew.</summary>
    bool TryReadFromDisk(string key, string path, bool compressed, bool keepInCache, [MaybeNullWhen(false)] out Texture texture)
    {
        texture = null;
        if (_diskAccessor.GetBytes(key) is not { } data)
            return false;
        texture = Read(data, compressed);
        if (texture == null)
        {
            Debug.LogErrorFormat("Failed to load from disk downloaded image {0} from url {1}", key, path);
            _diskAccessor.TryDelete(key);
            return false;
        }
        Keep(key, texture, keepInCache);
        return true;
    }

    /// <summary>What can't be read is left to whoever asks for it then.</summary>
    void ReadFromDisk(string key)
    {
        Texture? texture = null;
        try
        {
            texture = _diskAccessor.GetBytes(key) is { } data ? Read(data, false) : null;
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            Debug.LogErrorFormat("Could not read image {0} : {1}", key, exception);
        }
        finally
        {
            MainThread.Post(() => EndRead(key, texture));
        }
    }

    void EndRead(string key, Texture? texture)
    {
        // A cleared cache tells nobody.
        if (!_readers.Remove(key, out Action? readers))
            return;
        if (texture != null && !_memory.TryGet(key, false, out _))
            Keep(key, texture, false);
        readers?.Invoke();
    }

    void Keep(string key, Texture texture, bool pin)
    {
        texture.Name = key;
        _memory.Put(key, texture, pin);
    }

    static string FolderOf(string path) => path[..(path.LastIndexOf('/') + 1)];

    void StartNext()
    {
        var next = _downloadQueue[0];
        _downloadQueue.RemoveAt(0);
        if (next.Compressed && _plainFolders.Contains(FolderOf(next.Path)))
        {
            next.OnFail?.Raise();
            return;
        }

        _activeDownload = next;
        _activeRequest = new WebRequest(_activeDownload.Path, "GET")
        {
            DownloadHandler = _activeDownload.Compressed ? new CompressedTextureDownloadHandler(_texturebuffer) : new BufferPoolDownloadHandler(),
        };
        _activeRequest.Send();
        _sentAt = Clock.RealTime;
    }

    void Advance(DownloadRequest download, WebRequest request)
    {
        if (request.IsDone)
        {
            Finish(download, request);
            return;
        }
        if (Clock.RealTime - _sentAt > _timeoutInSeconds)
        {
            End();
            download.OnTimeout?.Invoke();
            return;
        }
        download.ProgressData.CurrentValue = request.DownloadHandler switch
        {
            CompressedTextureDownloadHandler handler => handler.GetProgress(),
            BufferPoolDownloadHandler handler => handler.GetProgress(),
            _ => 0,
        };
        download.ProgressData.DirtyFlagsObservable.TriggerReactiveEvent();
    }

    void Finish(DownloadRequest download, WebRequest request)
    {
        byte[]? data = request.IsNetworkError || request.ResponseCode != Ok ? null : Body(request);
        long status = request.ResponseCode;
        End();
        if (data == null)
        {
            // Most servers have no compressed pictures.
            if (download.Compressed && status == NotFound)
                _plainFolders.Add(FolderOf(download.Path));
            else
                Debug.LogErrorFormat("Failed to download image {0} with error {1}", download.Path, status);
            download.OnFail?.Raise();
        }
        else if (Read(data, download.Compressed) is { } texture)
        {
            Keep(download.Filename, texture, download.KeepInCache);
            WriteToDisk(download.Filename, data);
            download.OnSuccess?.Raise(download.Filename, texture);
        }
        else
        {
            Debug.LogErrorFormat("[DownloadCacheManager] Download completed successfully, but the data is not correctly formatted! Please recheck the path {0}", download.Path);
            download.OnFail?.Raise();
        }
    }

    static byte[]? Body(WebRequest request)
    {
        if (request.DownloadHandler is not BufferPoolDownloadHandler handler)
            return request.DownloadHandler?.GetData();
        using Stream stream = handler.GetNetworkBufferStreamForReading();
        var body = new byte[stream.Length];
        stream.ReadExactly(body);
        return body;
    }

    void End()
    {
        _activeRequest?.Dispose();
        _activeRequest = null;
        _activeDownload = null;
    }

    void WriteToDisk(string file, byte[] data)
    {
        try
        {
            if (!_diskAccessor.DoesFileExistOnDisk(file))
                _diskAccessor.WriteToDisk(data, file);
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            Debug.LogErrorFormat("Could not Download file {0} : {1}", file, exception);
            TellOfDisk();
        }
    }

    void TellOfDisk()
    {
        if (_popupShowing)
            return;
        _popupShowing = true;
        var box = MessageBoxContext.Message(
            new LocaleTextContext("download_error_title", "utility"), new LocaleTextContext("download_ioexception_error_info", "utility"));
        box.OnSelection = _ => _popupShowing = false;
        MessageBox.Show(box);
    }

    /// <summary>Once, with the first configuration after the start.</summary>
    void OnPlatformConfigUpdated()
    {
        PlatformEvents.PlatformConfigUpdatedEvent -= OnPlatformConfigUpdated;
        DeleteExpiredFiles();
    }

    void DeleteExpiredFiles()
    {
        int days = GameSettingsManager.Instance.PlatformConfig?.FeaturesConfig?.DownloadedImagesCacheStorageDuration ?? DefaultStorageDays;
        long oldest = DateTimeUtils.UtcNow.AddDays(-days).Ticks;
        foreach (string path in History.Where(entry => entry.Value < oldest).Select(entry => entry.Key).ToList())
            History.Remove(path);
        HashSet<string> kept = History.Keys.SelectMany(path => new[] { GenerateFilenameFromURL(path, false), GenerateFilenameFromURL(path, true) }).ToHashSet();
        foreach (string file in _diskAccessor.ListFiles().Select(static path => Path.GetFileName(path)).Where(file => !kept.Contains(file)))
            if (!_diskAccessor.TryDelete(file))
                Debug.LogErrorFormat("Unable to delete old cached image: {0}", file);
        SaveHistory();
    }

    void SaveHistory()
    {
        if (_requestHistory == null)
            return;
        UserPrefs.SaveDictionary(RequestHistoryKey, _requestHistory, false);
        UserPrefs.Save();
    }
}
