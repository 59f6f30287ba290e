namespace Vantro.Client.Core;

/// <summary>The player's files on this device. Callers hear of their files on the main thread.</summary>
public class FilesystemSaveModule
{
    public const string FileSystemDirectory = "LocalStorage";

    readonly DiskAccessor _diskAccessor = new(FileSystemDirectory) { AcceptsFullPaths = true };

    public bool Initialized { get; private set; }

    public void Initialize() => Initialized = true;

    public void Shutdown() => Initialized = false;

    public bool Exists(string filepath) => Initialized && _diskAccessor.DoesFileExistOnDisk(filepath);

    public void Save(string filepath, byte[] data, CallbackContainer<int> callbacks)
    {
        if (!IsReady(callbacks))
            return;
        if (data == null)
            Fail(callbacks, $"Failed to write 0 bytes to file {filepath}");
        else
            _diskAccessor.WriteToDiskAsync(data, (success, path) => MainThread.Post(() =>
            {
                if (success)
                    callbacks.OnSuccess?.Invoke(0);
                else
                    Fail(callbacks, $"Failed to write {data.Length} bytes to file {path}");
            }), true, filepath);
    }

    public void Load(string filepath, CallbackContainer<byte[]> callbacks)
    {
        if (!IsReady(callbacks))
            return;
        bool exists = _diskAccessor.GetBytesAsync(filepath, (bytes, success) => MainThread.Post(() =>
        {
            if (success && bytes != null)
                callbacks.OnSuccess?.Invoke(bytes);
            else
                Fail(callbacks, $"Failed to read file {filepath}");
        }));
        if (!exists)
            Fail(callbacks, $"Failed to read file {filepath}");
    }

    public void Delete(string filepath, CallbackContainer<int> callbacks)
    {
        if (!IsReady(callbacks))
            return;
        if (_diskAccessor.TryDelete(filepath))
            callbacks.OnSuccess?.Invoke(0);
        else
            Fail(callbacks, $"Failed to delete file {filepath}");
    }

    bool IsReady<T>(CallbackContainer<T> callbacks)
    {
        if (!Initialized)
            callbacks.OnError?.Invoke(null);
        return Initialized;
    }

    static void Fail<T>(CallbackContainer<T> callbacks, string message) =>
        callbacks.OnError?.Invoke(new GSError { Message = message, Type = GSError.ErrorType.CLIENT });
}
