namespace Vantro.OrvexPlatform.Models;

/// <summary>An article of the news, and what the player has made of it.</summary>
public sealed partial class GameNewsModel : IReactiveObservable
{
    public static class DirtyFlagsConsts
    {
        public const int IS_SEEN = 2;
        public const int IS_READ = 4;
    }

    /// <summary>Stands for no file.</summary>
    const string None = "None";

    bool _isSeen, _isRead;

    public DirtyFlagsObservable DirtyFlagsObservable { get; } = new(true);

    /// <summary>The name of whoever reads it.</summary>
    public string UserName { get; set; } = "";

    /// <summary>How long ago it appeared.</summary>
    public TimerDataContext? TimerDataContext { get; private set; }

    /// <summary>Whether the player has seen the entry in the list.</summary>
    public bool IsSeen { get => _isSeen; set => Set(ref _isSeen, value, DirtyFlagsConsts.IS_SEEN); }

    /// <summary>Whether the player has opened it.</summary>
    public bool IsRead { get => _isRead; set => Set(ref _isRead, value, DirtyFlagsConsts.IS_READ); }

    /// <summary>Whether the picture is fetched, and no part of the game.</summary>
    public bool IsRemoteImage => Metadata is { AssetFilename: not ("" or None) };

    partial void OnMergeFrom(GameNewsModel other)
    {
        if (StartDate?.ToDateTime() is not { } start)
            return;
        if (TimerDataContext == null)
            TimerDataContext = new TimerDataContext(start, TimerTypes.TimeSince);
        else
            TimerDataContext.SetNewData(start, TimerTypes.TimeSince);
    }

    void Set(ref bool field, bool value, int flag)
    {
        if (field == value)
            return;
        field = value;
        DirtyFlagsObservable.SetFlag(flag);
    }
}
