namespace Vantro.OrvexPlatform.Models;

/// <summary>An achievement: something to be reached once, in the order of its category.</summary>
public interface IAchievement
{
    public enum CategoryStates
    {
        None, Active, Completed, CompletedAndClaimed
    }

    CategoryStates CategoryState { get; }
    bool IsAchievementActive();
    bool CanClaimPreviousAchievement();
}

/// <summary>A film that belongs to an event.</summary>
public interface ICutscene
{
    EventVideoAssets? VisualVideoAssets { get; }

    /// <summary>The name under which its views are counted.</summary>
    string VideoId { get; }
    bool HasVisualVideoAssets();

    /// <summary>The name of the file.</summary>
    /// <param name="language">By its English name.</param>
    string GetVideoAssetByLanguage(string? language);
}
