using System;
using System.Linq;

namespace Vantro.Client.Core;

/// <summary>The device in a few words, so that reports of many players can be put together.</summary>
public class HardwareStats
{
    static readonly string[] Brands =
    [
        "samsung", "htc", "iphone", "ipad", "intel", "macbookpro", "macbookair", "huawei", "asus", "sony", "amazon", "lge", "oneplus", "acer",
        "motorola", "fujitsu", "karbonn", "lava", "lenovo", "meizu", "xiaomi"
    ];

    /// <summary>What systems call themselves, and how the reports call them.</summary>
    static readonly (string Says, string Name)[] Systems =
    [
        ("android os", "android"), ("iphone os", "ios"), ("ios", "ios"), ("windows", "windows"), ("mac os x", "osx"),
        ("darwin", "osx")
    ];

    public string DeviceMemoryBucketAsString => DeviceMemoryBucketAsInt + "mb";

    /// <summary>Megabytes, rounded up to the next size that is told apart.</summary>
    public int DeviceMemoryBucketAsInt => int.Parse(HardwareAnalyzer.GetMemoryBucket(DeviceInfo.SystemMemory).ToString()["mb".Length..]);

    public string OSShortname =>
        Systems.FirstOrDefault(static system => DeviceInfo.OperatingSystem.Contains(system.Says, StringComparison.OrdinalIgnoreCase)).Name ?? "other";

    public string DeviceModel => Brand ?? "pc";

    /// <summary>The model without its brand; empty when that is unknown.</summary>
    public string DeviceModelShort => Brand == null ? "" : DeviceInfo.Model.Remove(DeviceInfo.Model.IndexOf(Brand, StringComparison.OrdinalIgnoreCase), Brand.Length).Trim();

    static string? Brand => Array.Find(Brands, static brand => DeviceInfo.Model.Contains(brand, StringComparison.OrdinalIgnoreCase));
}
