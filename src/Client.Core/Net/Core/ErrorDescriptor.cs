#nullable disable
using System;

namespace Vantro.Networking.Core;

public class ErrorDescriptor
{
    public GSError Error { get; set; }
    public HttpRequest Request { get; set; }
    public DateTime Timestamp { get; set; }

    public override string ToString() => $"[ErrorDescriptor: Error={Error}, Request={Request}, Timestamp={Timestamp}]";
}
