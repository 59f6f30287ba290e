using MessagePack;

namespace Halvane;

/// <summary>What the collector says to a batch.</summary>
[MessagePackObject]
public class Response
{
    [Key(0)] public bool Success { get; set; }
    [Key(1)] public string? ErrorMessage { get; set; }

    public override string ToString() => $"[Response: Success={Success}, ErrorMessage={ErrorMessage}]";
}
