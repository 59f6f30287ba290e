using System.Collections.Generic;

namespace Vantro.Client.Tools;

/// <summary>What a tester says of a fault, and what the game was like then.</summary>
public sealed class UserReport(string summary)
{
    public const string DescriptionField = "Description";

    public string Summary => summary;
    public List<(string Name, string Value)> Fields { get; } = [];
    public List<(string Name, string Value)> DeviceMetadata { get; } = [];
}
