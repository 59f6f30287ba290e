using System;

namespace Vantro.Networking.Core;

public class ErrorDescriptor
{
    public required GSError Error { get; set; }
    public required HttpRequest Request { get; set; }
    public DateTime Timestamp { get; set; }

    public override string ToString() => $"[ErrorDescriptor: Error={Error}, Request={Request}, Timestamp={Timestamp}]";
}
