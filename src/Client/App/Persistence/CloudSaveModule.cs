using System;
using System.Collections.Generic;
using System.IO;
using Google.Protobuf;

namespace Vantro.Client.Core;

/// <summary>
/// The player's cloud files in memory. Features read and write their sections; each write uploads the whole file, with what
/// other devices have saved meanwhile. A file that comes while one is there is merged with it.
/// </summary>
public class CloudSaveModule
{
    const string NotReady = "CloudSaveModule not yet ready to use";

    readonly Dictionary<CloudFileType, CloudBlob> _loadedCloudFiles = new();
    readonly Dictionary<CloudSectionType, byte[]> _defaultSectionTypeData = new();
    readonly CloudSaveSimulation _simulation;
    CachedService<CloudStorageService> _cloudStorageService;
    CachedService<AccountService> _accountService;
    string _owner = "";

    public CloudSaveModule(FilesystemSaveModule files) => _simulation = new CloudSaveSimulation(files);

    public static HubEvent<CloudFileType> CloudFileLoadedEvent;

    public bool Initialized { get; private set; }
    public bool Ready => Initialized && _cloudStorageService.Service is { Ready: true };
    public CloudSaveMode Mode { get; set; }

    /// <summary>Whose files these are. Another player who signs in begins without them.</summary>
    public string Owner
    {
        get
        {
            string? player = _accountService.Service?.GetInstanceAccountId();
            if (!string.IsNullOrEmpty(player) && player != _owner)
            {
                _loadedCloudFiles.Clear();
                _owner = player;
            }
            return _owner;
        }
    }

    /// <summary>The player's file with the last changes, which may not have reached the server. Until a login has it, the one that the session before has left.</summary>
    internal (string Owner, byte[] Bytes, byte[]? OnServer)? Kept =>
        FileOf(CloudFileType.Startup) is { } file ? (Owner, file.ToByteArray(), file.OnServer?.ToByteArray()) : Hub.Bequest.CloudFile;

    /// <summary>Whether no other device has saved the player's file since the last session on this one.</summary>
    public bool IsAsLeftHere { get; private set; }

    /// <summary>The share of simulated operations that fail, from 0 to 1.</summary>
    public float ErrorPercentage
    {
        get => _simulation.ErrorPercentage;
        set => _simulation.ErrorPercentage = Math.Clamp(value, 0, 1);
    }

    public void Initialize()
    {
        _cloudStorageService = default;
        _accountService = default;
        Initialized = true;
    }

    public void Shutdown()
    {
        _loadedCloudFiles.Clear();
        _defaultSectionTypeData.Clear();
        Initialized = false;
    }

    /// <summary>What a section of this type begins with.</summary>
    public void SetDefaultSectionTypeData(CloudSectionType sectionType, byte[] bytes) => _defaultSectionTypeData[sectionType] = bytes;

    /// <param name="min">Seconds that a simulated operation takes at least.</param>
    public void SetSimulateTimeRange(float min, float max) => _simulation.SetTimeRange(min, max);

    public void Save(CloudFileType fileType, CloudSectionType sectionType, byte[] bytes, CallbackContainer<int> callbacks, MergeFileStrategy mergeStrategy)
    {
        if (!IsReady("Save", callbacks))
            return;
        if (bytes == null)
        {
            Fail("Save", "Invalid Parameters", callbacks);
            return;
        }
        if (FileOf(fileType) is { FetchStatus: not DataStatus.Error })
        {
            SaveDataToBlob(fileType, sectionType, bytes, callbacks);
            return;
        }
        LoadHelper(fileType, new CallbackContainer<int>(_ =>
        {
            if (mergeStrategy == MergeFileStrategy.SectionTimestamp)
                SaveDataToBlob(fileType, sectionType, bytes, callbacks);
            else
                callbacks.OnError?.Invoke(new S3Error("Cannot Save until the file has been successfully loaded first"));
        }, callbacks.OnError), mergeStrategy, false);
    }

    public void Load(CloudFileType fileType, CallbackContainer<int> callbacks, MergeFileStrategy mergeStrategy) =>
        LoadHelper(fileType, callbacks, mergeStrategy, true);

    public void Load(CloudFileType fileType, CloudSectionType sectionType, CallbackContainer<byte[]> callbacks)
    {
        if (!IsReady("Load", callbacks))
            return;
        if (FileOf(fileType) != null)
            LoadDataFromBlob(fileType, sectionType, callbacks);
        else
            LoadHelper(fileType, new CallbackContainer<int>(_ => LoadDataFromBlob(fileType, sectionType, callbacks), callbacks.OnError),
                MergeFileStrategy.SectionTimestamp, true);
    }

    /// <summary>Takes over what the player has saved on another device since.</summary>
    public void Refresh(CloudFileType fileType)
    {
        if (Ready && FileOf(fileType) is { FetchStatus: DataStatus.Done })
            LoadHelper(fileType, new CallbackContainer<int>(null, null), MergeFileStrategy.SectionTimestamp, false);
    }

    public DataStatus GetFileStatus(CloudFileType fileType) => FileOf(fileType)?.FetchStatus ?? DataStatus.Unknown;

    public void GetFileAndSectionStatus(CloudFileType fileType, CloudSectionType sectionType, out bool fileLoaded, out int fileDataSize,
        out bool containsSection, out int sectionDataSize, out DateTime sectionSaveTime)
    {
        CloudBlob? file = FileOf(fileType);
        CloudSection? section = null;
        fileLoaded = file != null;
        fileDataSize = file?.CalculateSize() ?? 0;
        containsSection = file != null && file.TryGetCloudSection(sectionType, out section);
        sectionDataSize = section?.Group.Length ?? 0;
        sectionSaveTime = section?.Metadata.Timestamp?.ToDateTime() ?? DateTime.MinValue;
    }

    /// <summary>A section as the server had it when this device last heard of it.</summary>
    internal ByteString OnServer(CloudFileType fileType, CloudSectionType sectionType) =>
        FileOf(fileType)?.OnServer is { } file && file.TryGetCloudSection(sectionType, out CloudSection? section) ? section.Group : ByteString.Empty;

    CloudBlob? FileOf(CloudFileType fileType) => Owner == "" ? null : _loadedCloudFiles.GetValueOrDefault(fileType);

    /// <summary>As the session before has left it.</summary>
    CloudBlob? FileBefore(CloudFileType fileType)
    {
        if (fileType != CloudFileType.Startup || Hub.Bequest.CloudFile is not { } left || left.Owner != Owner)
            return null;
        CloudBlob file = CloudBlob.Parser.ParseFrom(left.Bytes);
        file.OnServer = left.OnServer == null ? null : CloudBlob.Parser.ParseFrom(left.OnServer);
        return file;
    }

    /// <summary>A missing one is made, and uploaded with the next save.</summary>
    CloudSection SectionOf(CloudBlob file, CloudSectionType sectionType)
    {
        if (!file.TryGetCloudSection(sectionType, out CloudSection? section))
            file.Sections.Add(section = CloudSection.CreateDefault(sectionType, _defaultSectionTypeData.GetValueOrDefault(sectionType)));
        return section;
    }

    void SaveDataToBlob(CloudFileType fileType, CloudSectionType sectionType, byte[] bytes, CallbackContainer<int> callbacks)
    {
        if (FileOf(fileType) is not { } file)
        {
            Fail("SaveDataToBlob", $"File {fileType} is not loaded", callbacks);
            return;
        }
        SectionOf(file, sectionType).Write(bytes);
        UploadChanges(fileType, file, callbacks);
    }

    /// <summary>The server refuses it when another device has saved since: what that one has written is taken over first.</summary>
    void UploadChanges(CloudFileType fileType, CloudBlob file, CallbackContainer<int> callbacks) => Upload(file, new CallbackContainer<int>(callbacks.OnSuccess, error =>
    {
        if (error is S3Error { ErrorCode: S3ErrorCode.PreconditionFailed })
        {
            LoadHelper(fileType, new CallbackContainer<int>(_ => UploadChanges(fileType, FileOf(fileType) ?? file, callbacks), callbacks.OnError, callbacks.OnRetry), MergeFileStrategy.SectionTimestamp, false);
            return;
        }
        Explain(error, file);
        callbacks.OnError?.Invoke(error);
    }, callbacks.OnRetry));

    void LoadDataFromBlob(CloudFileType fileType, CloudSectionType sectionType, CallbackContainer<byte[]> callbacks)
    {
        if (FileOf(fileType) is { } file)
            // Whoever only looks leaves no section behind: an empty one of now would count more than what another device has saved.
            callbacks.OnSuccess?.Invoke(file.TryGetCloudSection(sectionType, out CloudSection? section)
                ? section.Group.ToByteArray()
                : _defaultSectionTypeData.GetValueOrDefault(sectionType) ?? []);
        else
            Fail("LoadDataFromBlob", $"File {fileType} is not loaded", callbacks);
    }

    void Upload(CloudBlob file, CallbackContainer<int> callbacks)
    {
        byte[] bytes = file.ToByteArray();
        CloudFileType fileType = file.Metadata?.Filetype ?? default;
        CloudBlob sent = file.Clone();
        var own = new CallbackContainer<int>(result =>
        {
            FileOf(fileType)?.OnServer = sent;
            callbacks.OnSuccess?.Invoke(result);
        }, callbacks.OnError, callbacks.OnRetry);
        if (Mode == CloudSaveMode.Cloud)
            _cloudStorageService.Required.Save(KeyOf(fileType), bytes, own);
        else
            _simulation.Save(LocalNameOf(fileType), bytes, own);
    }

    void LoadHelper(CloudFileType fileType, CallbackContainer<int> callbacks, MergeFileStrategy mergeStrategy, bool useLocalCacheOnSomeErrors)
    {
        if (!IsReady("LoadHelper", callbacks))
            return;
        string player = Owner;
        var own = new CallbackContainer<StreamResponseData>(
            reply =>
            {
                if (player != Owner)
                    callbacks.OnError?.Invoke(new S3Error(NotReady));
                else if (reply.DidSerialisedCacheErrorOverrideOccur && !useLocalCacheOnSomeErrors)
                    callbacks.OnError?.Invoke(new S3Error("The server's file is out of reach"));
                else
                    TakeFile(fileType, reply, callbacks, mergeStrategy);
            },
            error =>
            {
                if (player == Owner && error is S3Error { ErrorCode: S3ErrorCode.NoSuchKey })
                    CreateFile(fileType, error, callbacks);
                else
                    callbacks.OnError?.Invoke(error);
            }, callbacks.OnRetry);
        if (Mode == CloudSaveMode.Cloud)
            _cloudStorageService.Required.Load(KeyOf(fileType), own, useLocalCacheOnSomeErrors);
        else
            _simulation.Load(LocalNameOf(fileType), CloudBlob.CreateDefault(fileType).ToByteArray(), own);
    }

    void TakeFile(CloudFileType fileType, StreamResponseData reply, CallbackContainer<int> callbacks, MergeFileStrategy mergeStrategy)
    {
        CloudBlob file;
        try
        {
            file = CloudBlob.Parser.ParseFrom(reply.DataStream ?? Stream.Null);
        }
        catch (InvalidProtocolBufferException exception)
        {
            _cloudStorageService.Required.ForgetCopy(KeyOf(fileType));
            Fail("LoadHelper", $"InvalidProtocolBufferException Loading {fileType} ({exception.Message})", callbacks);
            return;
        }
        file.SetFetchStatus(reply.DidSerialisedCacheErrorOverrideOccur ? DataStatus.Error : DataStatus.Done);
        file.Metadata ??= new CloudBlobMetaData { Filetype = fileType };
        if (fileType == CloudFileType.Startup)
            IsAsLeftHere = reply.IsKnown;
        CloudBlob? held = FileOf(fileType);
        CloudBlob merged = _loadedCloudFiles[fileType] = (held ?? FileBefore(fileType)) is { } old ? CloudBlob.PerformCloudDataMerge(mergeStrategy, old, file) : file;
        merged.OnServer = file.Clone();
        // Whoever has read the player's file hears only of what is new in it.
        if (held is not { FetchStatus: DataStatus.Done } || !merged.Sections.Equals(held.Sections))
            CloudFileLoadedEvent.Raise(fileType);
        callbacks.OnSuccess?.Invoke(1);
    }

    /// <summary>The player has none yet, or its first upload has failed.</summary>
    void CreateFile(CloudFileType fileType, GSError error, CallbackContainer<int> callbacks)
    {
        CloudBlob file = _loadedCloudFiles[fileType] = FileOf(fileType) ?? CloudBlob.CreateDefault(fileType);
        Upload(file, new CallbackContainer<int>(_ => callbacks.OnSuccess?.Invoke(1), _ => callbacks.OnError?.Invoke(error), callbacks.OnRetry));
    }

    void Explain(GSError? error, CloudBlob file)
    {
        string? message = error switch
        {
            S3Error { ErrorCode: S3ErrorCode.BadDigest } => $"CloudSaveModule:Save() Got BadDigest error: {error}",
            S3Error { ErrorCode: S3ErrorCode.EntityTooLarge } =>
                $"CloudSaveModule:Save() Got EntityTooLarge error: CloudBlobSize: `{file.CalculateSize()}` bytes, MaxFileSize: `{_cloudStorageService.Required.MaxFileSize}` bytes",
            _ => null,
        };
        if (message == null)
            return;
        Debug.LogError(message);
        PlatformLogger.Log(error);
    }

    bool IsReady<T>(string operation, CallbackContainer<T> callbacks)
    {
        if (Ready)
            return true;
        Fail(operation, NotReady, callbacks);
        return false;
    }

    static void Fail<T>(string operation, string message, CallbackContainer<T> callbacks)
    {
        Debug.LogErrorFormat($"CloudSaveModule:{operation}() {{0}}", message);
        callbacks.OnError?.Invoke(new S3Error(message));
    }

    static string KeyOf(CloudFileType fileType) => fileType.ToString().ToLowerInvariant();

    string LocalNameOf(CloudFileType fileType) => _cloudStorageService.Required.GetUniqueLocalSerialisedCacheFilename(fileType.ToString());
}
