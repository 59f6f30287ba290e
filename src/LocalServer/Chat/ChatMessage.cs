using System.Text.Json.Nodes;

namespace Orvex.LocalServer.Chat;

/// <param name="Id">Counts up with time.</param>
/// <param name="Time">Unix seconds with a fraction.</param>
/// <param name="Number">The sender's own count, by which its client knows the line again.</param>
internal sealed record ChatMessage(long Id, string Sender, string SenderName, string Channel, string Text, double Time, int Number)
{
    public JsonObject For(string reader) => new()
    {
        ["id"] = Id.ToString(System.Globalization.CultureInfo.InvariantCulture),
        ["aid"] = Sender,
        ["sdr"] = SenderName,
        ["chn"] = Channel,
        ["txt"] = Text,
        ["ts"] = Time,
        ["cno"] = Number,
        ["isp"] = Sender == reader,
    };
}
