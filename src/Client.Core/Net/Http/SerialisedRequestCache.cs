/*
 * Keeps reply bodies as files and, in an index file, the tag and checksum of each.
 * TryWriteResponseToCache drops the old copy, starts writing the new one and enters it in the
 * index only after success; TryGetEtag and ReadCachedData rely on that index. The maps have no
 * locks, so callers must stay on the main thread, to which Enter is posted as well. Forget also
 * cancels a write under way, by removing its token.
 */
using System;
using System.Collections.Generic;
using System.Diagnostics.CodeAnalysis;
using System.Globalization;
using System.IO;
using System.Security.Cryptography;
using System.Threading.Tasks;
using Google.Protobuf;

namespace Vantro.Networking.Core;

/// <summary>Replies on disk and the tags by which servers know them. An entry exists once its body is written. A folder that takes nothing costs time only.</summary>
public class SerialisedRequestCache
{
    /// <summary>The cache of clients that were given none. It begins empty each time.</summary>
    public const string UnnamedCache = "GETRequestCache";

    const string IndexFilename = "index.bin";

    readonly string _cacheFolderName;
    readonly DiskAccessor _diskAccessor;
    /// <summary>
    /// For each file the token of its latest write. Enter accepts no other.
    /// </summary>
    readonly Dictionary<string, object> _writes = new();
    CacheMap _cacheMap;

    public SerialisedRequestCache(string cacheName)
    {
        string unnamed = Path.Combine(AppInfo.DataFolder, UnnamedCache);
        // Must come before the index is read, as the cache opened here may be the unnamed one.
        if (Directory.Exists(unnamed))
            Directory.Delete(unnamed, true);
        _cacheFolderName = cacheName;
        _diskAccessor = new DiskAccessor(cacheName);
        InitIndex();
    }

    /// <summary>
    /// The invariant culture writes the number the same way under all regional settings, so that a
    /// copy is found again.
    /// </summary>
    public static string GetHashedFilename(string url) => string.Create(CultureInfo.InvariantCulture, $"{TwoLaneHash.Of(url)}.bin");

    public bool TryGetEtag(string url, [NotNullWhen(true)] out string? etag)
    {
        string file = GetHashedFilename(url);
        // Without its file an entry is no use: a server that is told the tag may leave out the
        // body.
        return _cacheMap.CacheIndex.TryGetValue(file, out etag) && _diskAccessor.DoesFileExistOnDisk(file);
    }

    /// <summary>Null when there is no copy. A task that ends with null could not read it, or found it damaged.</summary>
    public Task<byte[]?>? ReadCachedData(string url)
    {
        string file = GetHashedFilename(url);
        // Looked up now, because the entry may change while the file is being read.
        ulong checksum = _cacheMap.Checksums.TryGetValue(file, out ulong known) ? known : 0;
        var body = new TaskCompletionSource<byte[]?>();
        return _diskAccessor.GetBytesAsync(file, (bytes, _) => body.SetResult(bytes != null && ChecksumOf(bytes) == checksum ? bytes : null)) ? body.Task : null;
    }

    public bool TryWriteResponseToCache(string url, string? etag, Stream stream)
    {
        // An empty reply leaves an earlier copy in place, while one without a tag removes it.
        if (stream.Length == 0)
            return false;
        Forget(url);
        if (string.IsNullOrEmpty(etag))
            return false;
        string file = GetHashedFilename(url);
        // Copied at once, from the current position on, since the stream may be reused before the
        // write ends.
        var body = new byte[stream.Length - stream.Position];
        stream.ReadExactly(body);
        // Set after Forget, which removes tokens. If A is still being written when B arrives, A's
        // token is replaced and only B is entered.
        var write = _writes[file] = new object();
        // True says that the write was started, not that it succeeded.
        return TryChange(() => _diskAccessor.WriteToDiskAsync(body, (success, _) =>
        {
            if (!success)
                return;
            ulong checksum = ChecksumOf(body);
            MainThread.Post(() => Enter(file, write, etag, checksum));
        }, true, file));
    }

    public void Forget(string url)
    {
        string file = GetHashedFilename(url);
        _writes.Remove(file);
        _cacheMap.Checksums.Remove(file);
        if (_cacheMap.CacheIndex.Remove(file))
            ReserialiseCacheIndex();
        TryChange(() => _diskAccessor.TryDelete(file));
    }

    public void ClearCache()
    {
        _diskAccessor.WipeFolder();
        InitIndex();
    }

    /// <summary>Reads the index again; the copies stay.</summary>
    public void Reset() => InitIndex();

    [MemberNotNull(nameof(_cacheMap))]
    public void InitIndex()
    {
        _cacheMap = new CacheMap();
        try
        {
            // A missing or empty index leaves the new, empty map in place.
            if (_diskAccessor.GetBytes(IndexFilename) is { Length: > 0 } bytes)
                _cacheMap = CacheMap.Parser.ParseFrom(bytes);
        }
        catch (Exception exception)
        {
            Debug.LogErrorFormat("[REQUEST CACHE] Init failed for {0} index: {1}", _cacheFolderName, exception);
            // Copies can't be checked without their index, so they go as well.
            TryChange(_diskAccessor.WipeFolder);
        }
    }

    public void ReserialiseCacheIndex() => TryChange(() => _diskAccessor.WriteToDiskAsync(_cacheMap.ToByteArray(), null, true, IndexFilename));

    static bool TryChange(Action change)
    {
        // Covers only what is thrown at once; a write that fails later tells its callback.
        try
        {
            change();
            return true;
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            return false;
        }
    }

    /// <summary>
    /// The first 8 of the 32 bytes of the SHA-256, as a number in the byte order of the machine.
    /// </summary>
    static ulong ChecksumOf(byte[] body) => BitConverter.ToUInt64(SHA256.HashData(body));

    /// <summary>Stores a reply, unless it was found damaged while it was being written.</summary>
    void Enter(string file, object write, string etag, ulong checksum)
    {
        if (_writes.GetValueOrDefault(file) != write)
            return;
        _writes.Remove(file);
        _cacheMap.Checksums[file] = checksum;
        _cacheMap.CacheIndex[file] = etag;
        ReserialiseCacheIndex();
    }
}
