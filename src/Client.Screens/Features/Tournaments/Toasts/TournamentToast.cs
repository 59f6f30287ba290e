using System;
using System.Collections.Generic;
using System.Linq;

namespace Vantro.Orvex.HUD;

/// <summary>An event has begun, has a prize, or has brought points. One deed often counts in several events, so all that wait are told together.</summary>
public class TournamentToast(LocaleTextContext text, ToastLocaleSettings texts, GameEvents showEvent, ITournament tournament, Action<Toast> onClick)
    : Toast(ToastState.Tournament, text, texts.TournamentIconId, onClick, showEvent, tournament)
{
    /// <summary>More letters don't fit into its two lines, since no name is parted. Those of Japan and Korea take the room of two.</summary>
    const int Room = 90;

    readonly List<(ITournament Event, double Gain)> _gains = [];

    public bool IsOfSeveral => _gains.Count > 1;
    bool TellsPoints => _gains.Count > 0;

    /// <param name="text">Gets the name of the event.</param>
    public static TournamentToast Create(ITournament tournament, LocaleTextContext text, ToastLocaleSettings texts, Action<Toast> onClick, Func<bool>? isStillTrue = null) =>
        new(new LocaleTextContext(text) { TextParameters = [NameOf(tournament)] }, texts, GameEvents.TOASTS_SHOW_POSITIVE, tournament, onClick) { IsStillTrue = isStillTrue };

    /// <summary>Tells of the points that have come last.</summary>
    public static TournamentToast CreatePoints(ITournament tournament, ToastLocaleSettings texts, Action<Toast> onClick)
    {
        var toast = new TournamentToast(new LocaleTextContext(texts.TournamentPointsContext), texts, GameEvents.TOASTS_SHOW_NEUTRAL, tournament, onClick)
        {
            SecondaryTextLocaleTextContext = new LocaleTextContext()
        };
        toast.Add(tournament, tournament.LocalPlayer?.ScoreDelta ?? 0, texts);
        return toast;
    }

    /// <summary>False for news of another kind.</summary>
    public bool TryAdd(ITournament tournament, ToastLocaleSettings texts)
    {
        if (TellsPoints)
            Add(tournament, tournament.LocalPlayer?.ScoreDelta ?? 0, texts);
        return TellsPoints;
    }

    internal static LocaleTextContext NameOf(ITournament tournament) => new(TournamentLocaleSettings.SharedSettings.EventNameLocale) { IdentifierParameters = [tournament.ConfigId] };

    void Add(ITournament tournament, double gain, ToastLocaleSettings texts)
    {
        var known = _gains.FindIndex(other => ReferenceEquals(other.Event, tournament));
        if (known < 0)
            _gains.Add((tournament, gain));
        else
            _gains[known] = (tournament, _gains[known].Gain + gain);

        var (title, detail) = (TextLocaleTextContext!, SecondaryTextLocaleTextContext!);
        if (_gains is [var (only, points)])
        {
            (title.Identifier, title.TextParameters) = (texts.TournamentPointsContext.Identifier, [NameOf(only), LocaleUtilities.LocalizeNumberNoZeroes(points)]);
            var place = only.IsRankProgression && only.LocalPlayer is { Position: > 0 } own ? own.Position : 0;
            detail.ValueCopy(place > 0 ? texts.TournamentPlaceContext : texts.TournamentTotalContext);
            detail.TextParameters = [LocaleUtilities.LocalizeNumberNoZeroes(only.LocalPlayer?.ScoreDouble ?? 0), LocaleUtilities.LocalizeNumber(place)];
            return;
        }

        (title.Identifier, title.TextParameters) = (texts.TournamentsPointsContext.Identifier, [_gains.Count]);
        detail.ValueCopy(texts.TournamentListContext);
        var told = "";
        foreach (var next in _gains.Select(static one => LocaleUtilities.NameAndGain(NameOf(one.Event), one.Gain).Replace(' ', '\u00A0')))
            told = told == "" ? next : WidthOf(told) + WidthOf(next) < Room ? $"{told} · {next}" : told;
        detail.TextParameters = [told];

        static int WidthOf(string words) => words.Sum(static letter => letter < '\u1100' ? 1 : 2);
    }
}
