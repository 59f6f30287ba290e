using System;

namespace Vantro.Orvex.Missions;

/// <summary>
/// Keeps the story quiet when the player comes back after more than an hour: they read what happened, and do what they have come for. It goes on when
/// they rest, or when they have brought it on themselves. Whoever has no menu yet has come for the story, and so has whoever waits for an answer.
/// </summary>
public sealed class Homecoming
{
    const string LastSeenKey = "last_seen_minute";

    /// <summary>Minutes.</summary>
    const int Absence = 60;

    /// <summary>Seconds without a move of the hand.</summary>
    const double Rest = 10;

    double _restsSince;
    bool _hasActed;

    /// <summary>The last minute that was noted; 0 before there is a player.</summary>
    int _minute;

    /// <summary>Nobody speaks to whoever is still on the way, either.</summary>
    public bool IsSettlingIn { get; private set; } = true;

    /// <summary>Whoever has left in a talk no longer knows what it was about.</summary>
    internal bool HasForgotten { get; private set; }

    static int Now => (int)(DateTimeUtils.UtcNow - DateTime.UnixEpoch).TotalMinutes;

    /// <summary>Somebody has signed in.</summary>
    /// <param name="isToBeAnswered">They left right after a decision, and their pay comes behind the answer to it.</param>
    internal void Begin(bool isToBeAnswered)
    {
        _minute = Now;
        HasForgotten = _minute - UserPrefs.GetInt(LastSeenKey, _minute, addUserKey: true) >= Absence;
        IsSettlingIn = HasForgotten && !isToBeAnswered && TutorialManager.HasMenu;
        (_restsSince, _hasActed) = (Clock.UnscaledTime, false);
        NoteSeen();
    }

    /// <summary>The story has gone on, perhaps by what the player has done.</summary>
    internal void NoteStory()
    {
        if (IsSettlingIn && _hasActed)
            End();
    }

    /// <param name="isAtHome">Neither on a page nor on the way.</param>
    internal void Update(bool isAtHome)
    {
        if (_minute != 0 && Now is var now && now != _minute)
        {
            // The computer has slept.
            if (now - _minute >= Absence && TutorialManager.HasMenu)
                (IsSettlingIn, _restsSince, _hasActed) = (true, Clock.UnscaledTime, false);
            _minute = now;
            NoteSeen();
        }

        if (!IsSettlingIn)
            return;
        _hasActed |= Touches.Count > 0;
        if (!isAtHome || IsHandMoving || ScreenManager.IsDialogShowing || CanvasPackage.SchemaRenderApi?.IsCanvasOpen == true)
            _restsSince = Clock.UnscaledTime;
        else if (Clock.UnscaledTime - _restsSince >= Rest)
            End();
    }

    /// <summary>The player has come to what the story is about.</summary>
    void End()
    {
        IsSettlingIn = false;
        NoteSeen();
    }

    /// <summary>Whoever leaves again, or has lost their connection, before they have settled in still comes back from the same absence.</summary>
    void NoteSeen()
    {
        if (!IsSettlingIn && _minute != 0)
            UserPrefs.SetInt(LastSeenKey, _minute, addUserKey: true);
    }

    static bool IsHandMoving => Touches.Count > 0 || Mouse.Delta != default || Keyboard.Strokes.Length > 0;
}
