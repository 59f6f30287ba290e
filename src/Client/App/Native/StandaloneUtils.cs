using System;
using System.IO;

namespace Vantro.Client.Core;

/// <summary>A desktop: everything is allowed, and nothing of a phone is there.</summary>
public class StandaloneUtils : INativeUtils
{
    const long BytesOfMebibyte = 1 << 20;
    const long Unknown = -1;

    public void NativeLog(string toLog, string logIdentifier)
    {
    }

    public void RequestPermission(params object[] args)
    {
    }

    public bool HasPermission(object permission) => true;
    public bool IsPermissionDetermined(object permission) => true;
    public bool IsInstalledOnSDCard() => false;
    public bool CanOpenUrl(string url) => true;
    public string GetRunArgument(string argument, string defaultValue) => defaultValue;
    public bool MusicPlayerPlaying => false;
    public int OSVersion => -1;
    public string DeviceName => AppInfo.Identifier;
    public long GetTotalDiskSpace() => OfDrive(static drive => drive.TotalSize);
    public long GetFreeDiskSpace() => OfDrive(static drive => drive.AvailableFreeSpace);
    public long GetBusyDiskSpace() => OfDrive(static drive => drive.TotalSize - drive.TotalFreeSpace);
    public bool IsGooglePlayServiceAvailable() => false;

    static long OfDrive(Func<DriveInfo, long> bytes)
    {
        try
        {
            return Disk.Of(AppInfo.DataFolder) is { } drive ? bytes(drive) / BytesOfMebibyte : Unknown;
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            return Unknown;
        }
    }
}
