using MessagePack;

namespace Halvane;

/// <summary>What the collector says to a device that introduces itself.</summary>
[MessagePackObject]
public class RegisterResponse
{
    [Key(0)] public bool Success { get; set; }
    [Key(1)] public string? ErrorMessage { get; set; }
    [Key(2)] public string? DeviceToken { get; set; }
    [Key(3)] public string? IdSource { get; set; }
}
