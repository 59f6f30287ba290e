using System.Text.Json.Nodes;

namespace Orvex.LocalServer.Chat;

/// <param name="Id">Counts up with time.</param>
/// <param name="Time">Unix seconds with a fraction.</param>
/// <param name="Number">The sender's own count, by which its client knows the line again.</param>
internal sealed record ChatMessage(long Id, string Sender, string SenderName, string Channel, string Text, double Time, int Number)
{
    /// <summary>A player's id behind it makes the private channel to that player.</summary>
    public const string PrivatePrefix = "usr_";

    public JsonObject For(string reader) => new()
    {
        ["id"] = Id.ToString(System.Globalization.CultureInfo.InvariantCulture),
        ["aid"] = Sender,
        ["sdr"] = SenderName,
        // A private talk bears the name of the other one, whoever reads it.
        ["chn"] = Channel == PrivatePrefix + reader ? PrivatePrefix + Sender : Channel,
        ["txt"] = Text,
        ["ts"] = Time,
        ["cno"] = Number,
        ["isp"] = Sender == reader,
    };
}
