namespace Vantro.Client.Core;

/// <summary>How much the device can take: low, middle or high detail.</summary>
public enum QualityManagerSetting
{
    Auto, LD, MD, HD
}
