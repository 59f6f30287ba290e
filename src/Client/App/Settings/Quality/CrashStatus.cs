namespace Vantro.Client.Core;

/// <summary>How the last run of the program ended.</summary>
public struct CrashStatus
{
    public bool CrashedLastLaunch;
    public bool CrashDetected;
    public long LowMemoryWarningTime;
    public int PeakMBUsed;
    public int NumWarnings;
    public double RunningTime;
    public double SessionTime;
}
