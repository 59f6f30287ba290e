using System;
using System.Collections;
using System.IO;
using System.Text;

namespace Vantro.Client.Automation;

/// <summary>Reads a text of the data folder anew whenever somebody has written it, and hands it on in the main thread.</summary>
public sealed class FileWatcher(string filename, Action<string> refreshedCallback, float checkInterval)
{
    readonly DiskAccessor _diskAccessor = new("");
    Routine? _routine;

    /// <summary>The time at which the text that was read last was written.</summary>
    DateTime _lastRefreshTime;
    bool _loading;

    public void Toggle(bool enabled)
    {
        if (enabled && _routine is { IsDone: false })
            return;

        Routines.Stop(_routine);
        _routine = enabled ? Routines.Start(null, PeriodicCheck()) : null;
    }

    IEnumerator PeriodicCheck()
    {
        while (true)
        {
            // Taken before it is read: what is written meanwhile counts as new.
            var written = File.GetLastWriteTimeUtc(Path.Combine(_diskAccessor.FilePath, filename));
            if (!_loading && _diskAccessor.DoesFileExistOnDisk(filename) && written > _lastRefreshTime)
                _loading = _diskAccessor.GetBytesAsync(filename, (bytes, _) => MainThread.Post(() => LoadedCallback(written, bytes)));
            yield return checkInterval;
        }
    }

    void LoadedCallback(DateTime written, byte[]? result)
    {
        _loading = false;
        if (result == null)
        {
            Debug.LogErrorFormat("FileWatcher.LoadedCallback - Failed loading. Check file exists: {0}", filename);
            return;
        }

        _lastRefreshTime = written;
        refreshedCallback(Encoding.UTF8.GetString(result));
    }
}
