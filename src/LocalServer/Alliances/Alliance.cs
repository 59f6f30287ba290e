using System.Globalization;

namespace Orvex.LocalServer.Alliances;

/// <param name="Id">No other alliance of any server has it, also after this one has ended.</param>
/// <param name="Instance">The server on which its members play.</param>
/// <param name="Announcement">For its members alone.</param>
/// <param name="IsPublic">Whoever likes may join.</param>
internal sealed record Alliance(long Id, int Instance, string Name, string Tag, string Slogan, string Announcement, int Emblem, bool IsPublic, int Level)
{
    public const string ChannelPrefix = "aie_";

    /// <summary>Where its members talk.</summary>
    public string Channel => string.Create(CultureInfo.InvariantCulture, $"{ChannelPrefix}{Instance}_{Id}");
}
