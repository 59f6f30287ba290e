using System;
using System.Globalization;
using System.Runtime.InteropServices;

namespace Vantro.Engine;

/// <summary>Facts about the machine. The host adds those about its graphics card.</summary>
public static class DeviceInfo
{
    public static string OperatingSystem => RuntimeInformation.OSDescription;

    public static string Model { get; set; } = $"{RuntimeInformation.OSArchitecture} desktop";

    public static string Name => Environment.MachineName;

    public static string Processor => RuntimeInformation.ProcessArchitecture.ToString();

    public static int ProcessorCount => Environment.ProcessorCount;

    /// <summary>In MB.</summary>
    public static int SystemMemory => (int)(GC.GetGCMemoryInfo().TotalAvailableMemoryBytes >> 20);

    /// <summary>What this process takes now, in MB.</summary>
    public static int UsedMemory => (int)(Environment.WorkingSet >> 20);

    public static string GraphicsName { get; set; } = "";

    public static string GraphicsVendor { get; set; } = "";

    /// <summary>Of the drawing interface, in its own words.</summary>
    public static string GraphicsVersion { get; set; } = "";

    /// <summary>In MB; 0 when unknown.</summary>
    public static int GraphicsMemory { get; set; }

    /// <summary>Pixels along a side.</summary>
    public static int MaxTextureSize { get; set; } = 4096;

    /// <summary>From 0 to 1; -1 without a battery.</summary>
    public static float BatteryLevel { get; set; } = -1;

    /// <summary>The language of the system by its English name, without its country: "Dutch".</summary>
    public static string SystemLanguage
    {
        get
        {
            var culture = CultureInfo.InstalledUICulture;
            while (!culture.IsNeutralCulture && culture.Parent != CultureInfo.InvariantCulture)
            {
                culture = culture.Parent;
            }

            return Equals(culture, CultureInfo.InvariantCulture) ? "English" : culture.EnglishName;
        }
    }
}
