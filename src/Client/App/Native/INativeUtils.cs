namespace Vantro.Client.Core;

/// <summary>What a device can do beyond the engine. Disk space is in mebibytes, -1 where it can't be told.</summary>
public interface INativeUtils
{
    void NativeLog(string toLog, string logIdentifier);
    void RequestPermission(params object[] args);
    bool HasPermission(object permission);
    bool IsPermissionDetermined(object permission);
    bool IsInstalledOnSDCard();
    bool CanOpenUrl(string url);
    string GetRunArgument(string argument, string defaultValue);
    bool MusicPlayerPlaying { get; }
    int OSVersion { get; }
    string DeviceName { get; }
    long GetTotalDiskSpace();
    long GetFreeDiskSpace();
    long GetBusyDiskSpace();
    bool IsGooglePlayServiceAvailable();
}
