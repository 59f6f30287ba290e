using System.Linq;
using System.Text.Json.Nodes;
using System.Text.RegularExpressions;
using Orvex.LocalServer.Accounts;

namespace Orvex.LocalServer.Chat;

/// <param name="Id">Counts up with time.</param>
/// <param name="Time">Unix seconds with a fraction.</param>
/// <param name="Number">The sender's own count, by which its client knows the line again.</param>
/// <param name="Saying">What a neighbour has said, for every language; null when somebody has typed the text.</param>
internal sealed partial record ChatMessage(long Id, string Sender, string SenderName, string Channel, string Text, double Time, int Number, Saying? Saying)
{
    /// <summary>A player's id behind it makes the private channel to that player.</summary>
    public const string PrivatePrefix = "usr_";

    public JsonObject For(Player reader) => new()
    {
        ["id"] = Id.ToString(System.Globalization.CultureInfo.InvariantCulture),
        ["aid"] = Sender,
        ["sdr"] = SenderName,
        // A private talk bears the name of the other one, whoever reads it.
        ["chn"] = Channel == PrivatePrefix + reader.Id ? PrivatePrefix + Sender : Channel,
        ["txt"] = Saying == null ? Text : ForTheWay(Saying.In(reader.Language)),
        ["ts"] = Time,
        ["cno"] = Number,
        ["isp"] = Sender == reader.Id,
    };

    /// <summary>Clients write the letters of Arabic words in reverse order, and turn them back when they read.</summary>
    public static string ForTheWay(string text) => ArabicWord().Replace(text, static word => string.Concat(word.Value.Reverse()));

    [GeneratedRegex(@"[\u0600-\u06FF\u0750-\u077F\uFB50-\uFC3F\uFE70-\uFEFC]+")]
    private static partial Regex ArabicWord();
}
