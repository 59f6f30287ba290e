using System;

namespace Vantro.Client.Localization;

public sealed partial class CachedTranslation
{
    /// <summary>Not saved: what was missing is asked for again after a restart.</summary>
    public DateTime TimeUpdated { get; } = Clock.Source.GetUtcNow().UtcDateTime;
}
