using System;
using System.Globalization;
using System.IO;
using System.Linq;
using System.Runtime.InteropServices;
using Microsoft.Win32;

namespace Vantro.Engine;

/// <summary>Facts about the machine. The host adds those about its graphics card.</summary>
public static class DeviceInfo
{
    private const int FirstLevelWithCompute = 43;
    private const int MostCards = 8;

    public static string OperatingSystem => RuntimeInformation.OSDescription;

    public static string Model { get; set; } = $"{RuntimeInformation.OSArchitecture} desktop";

    public static string Name => Environment.MachineName;

    public static string Processor => RuntimeInformation.ProcessArchitecture.ToString();

    public static int ProcessorCount => Environment.ProcessorCount;

    /// <summary>In MHz; 0 where the system doesn't tell.</summary>
    public static int ProcessorFrequency { get; } = ReadProcessorFrequency();

    /// <summary>In MB.</summary>
    public static int SystemMemory => (int)(GC.GetGCMemoryInfo().TotalAvailableMemoryBytes >> 20);

    /// <summary>What this process takes now, in MB.</summary>
    public static int UsedMemory => (int)(Environment.WorkingSet >> 20);

    public static string GraphicsName { get; set; } = "";

    public static string GraphicsVendor { get; set; } = "";

    /// <summary>The version of the drawing interface, in its own words.</summary>
    public static string GraphicsVersion { get; set; } = "";

    /// <summary>The number that the maker has on the bus; 0 when unknown.</summary>
    public static int GraphicsVendorId { get; } = ReadCardId("vendor", "VEN_");

    /// <inheritdoc cref="GraphicsVendorId"/>
    public static int GraphicsDeviceId { get; } = ReadCardId("device", "DEV_");

    /// <summary>The version of the drawing interface that shaders can count on, such as 45 for 4.5.</summary>
    public static int GraphicsShaderLevel { get; set; }

    public static bool SupportsComputeShaders => GraphicsShaderLevel >= FirstLevelWithCompute;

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
            var culture = CultureInfo.CurrentUICulture;
            while (!culture.IsNeutralCulture && culture.Parent != CultureInfo.InvariantCulture)
            {
                culture = culture.Parent;
            }

            return Equals(culture, CultureInfo.InvariantCulture) ? "English" : culture.EnglishName;
        }
    }

    private static int ReadProcessorFrequency()
    {
        if (System.OperatingSystem.IsWindows())
        {
            return Registry.GetValue(@"HKEY_LOCAL_MACHINE\HARDWARE\DESCRIPTION\System\CentralProcessor\0", "~MHz", 0) as int? ?? 0;
        }

        var line = Array.Find(ReadSystemFile("/proc/cpuinfo").Split('\n'), static line => line.StartsWith("cpu MHz", StringComparison.Ordinal));
        return double.TryParse(line?[(line.IndexOf(':') + 1)..], NumberStyles.Float, CultureInfo.InvariantCulture, out var frequency) ? (int)frequency : 0;
    }

    /// <param name="file">Where Linux has it.</param>
    /// <param name="part">Before it in the name by which Windows knows the card.</param>
    private static int ReadCardId(string file, string part)
    {
        if (System.OperatingSystem.IsWindows())
        {
            return DisplayAdapter.NumberIn(DisplayAdapter.FindId(), part);
        }

        // The first card needn't have the first number.
        string told = Enumerable.Range(0, MostCards).Select(card => ReadSystemFile($"/sys/class/drm/card{card}/device/{file}").Trim()).FirstOrDefault(static id => id != "", "");
        return int.TryParse(told.Replace("0x", ""), NumberStyles.HexNumber, CultureInfo.InvariantCulture, out var id) ? id : 0;
    }

    /// <summary>Empty where there is none.</summary>
    private static string ReadSystemFile(string path)
    {
        try
        {
            return File.Exists(path) ? File.ReadAllText(path) : "";
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            return "";
        }
    }
}
