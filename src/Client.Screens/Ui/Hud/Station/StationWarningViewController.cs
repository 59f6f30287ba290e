/*
 * Shows a warning about an incoming fleet for a limited time. Binding a context starts the
 * countdown and holds other toasts back by a semaphore, which the release lifts again. Each update
 * moves the warning clear of obstacles and counts down, then hides the canvas when the time is up.
 * A click turns the view to the fleet, tracks it and hides the warning early.
 */
using System;
using System.Collections.Generic;

namespace Vantro.Orvex.HUD;

/// <summary>Somebody is on the way to attack the player's station. It is said once, anywhere; a click leads to the attacker.</summary>
public class StationWarningViewController : ViewController<Notification.Types.IncomingFleetParams>
{
    /// <summary>Seconds for which the warning stays.</summary>
    const float TimeOnScreen = 8;

    [Stored] TextLocalizer _attacker;
    [Stored] Button _toastButton;
    [Stored] BattleLogLocaleSettings _names;

    CachedService<StarbaseService> _starbases;
    /// <summary>
    /// At zero or below the warning has run out, and OnUpdate does nothing until another context is
    /// bound.
    /// </summary>
    float _timeLeft;
    float _usualHeight;

    protected override void OnCreated()
    {
        base.OnCreated();
        _toastButton.Clicked.Add(OnClicked);
        // Taken before MakeWay first moves the button. Each search for room starts from this
        // height, so the warning returns to it when an obstacle goes.
        _usualHeight = _toastButton.UiTransform!.AnchoredPosition.Y;
    }

    protected override void OnDidBindCanvasContext()
    {
        // The attacker's profile may arrive after the warning is already up; ShowName then runs
        // again.
        Hear(ref UserProfileEvents.OnUserProfileUpdatedEvent, OnProfilesUpdated);
        _timeLeft = TimeOnScreen;
        SemaphoreManager.RaiseSemaphore(ToastViewController.BlockToasts);
        ShowName();
    }

    protected override void OnAboutToReleaseCanvasContext() => SemaphoreManager.ClearSemaphore(ToastViewController.BlockToasts);

    protected override void OnUpdate()
    {
        if (_timeLeft <= 0)
            return;
        // The two are equal only until the first time is taken off, so a new warning is put in its
        // place at once and glides from then on.
        MakeWay(isNew: _timeLeft == TimeOnScreen);
        // Unscaled time keeps the warning up equally long when the game's clock is slowed or
        // stopped.
        if ((_timeLeft -= Clock.UnscaledDelta) <= 0)
            canvasController.Hide();
    }

    /// <summary>Stands below what the player needs to see all the time, as other news do.</summary>
    void MakeWay(bool isNew)
    {
        var (place, height) = (_toastButton.UiTransform!, _usualHeight);
        // Searches again from each new height, because moving below one obstacle may end upon
        // another.
        while (LabelObstacle.FindUnderNews(place, height) is { } lowerEdge)
            height = lowerEdge - LabelObstacle.NewsGap;
        var position = place.AnchoredPosition;
        // The share is capped at 1, so that a long frame lands on the target height and not beyond
        // it.
        place.AnchoredPosition = position with { Y = isNew ? height : float.Lerp(position.Y, height, Math.Min(1, Clock.UnscaledDelta * ToastViewController.GivingWay)) };
    }

    void OnProfilesUpdated(IReadOnlyList<UserProfile> profiles) => ShowName();

    void ShowName()
    {
        var attacker = UserProfileManager.Instance.GetUserProfile(m_context.QuickScanResult.TargetId, null, false);
        // The name stays hidden until the profile has been fetched, as there is nothing to put
        // into the text before.
        _attacker.SetShown(attacker is { IsFetched: true });
        if (attacker is { IsFetched: true })
            _attacker.SetTextParameters(Localizer.Localise(_names.NameOf(attacker), false, TextLocalizer.TextCase.Default));
    }

    void OnClicked()
    {
        var (fleet, starbase) = (m_context.QuickScanResult.TargetFleetId, _starbases.Required);
        // The system and the coordinates are those of the station; only the id belongs to the
        // fleet.
        NavigationSectionManager.ChangeNavigationSectionToFleet(fleet, new NodeAddress(starbase.GetStarbaseAddress().System), starbase.GetStarbaseCoordinates(), false);
        FleetsManager.Instance.TrackFleet(fleet, false);
        canvasController.Hide();
    }
}
