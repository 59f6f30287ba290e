#nullable enable
using Vantro.Client.Core;

namespace Vantro.Orvex.Videos;

/// <summary>A film that belongs to an event.</summary>
[NotBuilt]
public interface ICutscene
{
    /// <summary>The name of the file.</summary>
    /// <param name="language">As <see cref="Client.Localization.Languages"/> names it.</param>
    string GetVideoAssetByLanguage(string language);
}
