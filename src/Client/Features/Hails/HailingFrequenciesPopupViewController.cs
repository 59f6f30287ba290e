/*
 * Lists the greetings the manager knows and sends the one that is tapped. AboutToShow builds the
 * list, gives each item Send as its callback and starts the cooldown display; OnUpdate then ends
 * the cooldown and counts down to hiding. A sent greeting, a section change or a while without
 * touches closes the popup.
 */
using System;
using System.Linq;
using Vantro.Client.Core;
using Vantro.Client.Sections;
using Vantro.Client.UI;
using Vantro.Engine;
using Vantro.Engine.Input;
using Vantro.Networking.Core;
using Vantro.OrvexServer.Models;

namespace Vantro.Orvex.HailingFrequencies;

/// <summary>What a fleet can call to the others. One tap sends it; who doesn't want to say anything may simply wait.</summary>
public class HailingFrequenciesPopupViewController : ViewController<FleetPlayerData>, IDataContextProvider
{
    [Stored] BaseListContainer _selectableList = null!;
    [Stored] SceneObject _cooldown = null!;
    [Stored] SimpleTimerWidget _timerWidget = null!;
    [Stored] float _popupAutoHideTimeInSeconds = 5;

    /// <summary>
    /// Not null while the dock cools down. Send refuses on that alone, so OnUpdate must clear it
    /// once the manager reports no time left.
    /// </summary>
    TimerDataContext? _timer;
    float _autoHideTimer;

    protected override void AboutToShow()
    {
        base.AboutToShow();
        _autoHideTimer = _popupAutoHideTimeInSeconds;
        _selectableList.ClearAndGenerateContents(this, HailingFrequenciesManager.Instance.GetAllHailingFrequencies()
            .Select(item => new HailingFrequencyItemContext(item.Cosmetic, item.IsOwned, Send)).ToList());
        var seconds = HailingFrequenciesManager.Instance.GetHailingFrequencyCooldownForDock(CanvasContext.DrydockID);
        // Rounded up, so 2.3 seconds left become a timer of 3. The display can outlast the real
        // cooldown, which is why OnUpdate asks the manager and not this timer.
        _timer = seconds > 0 ? new TimerDataContext(DateTimeUtils.UtcNow, DateTimeUtils.UtcNow.AddSeconds(Math.Ceiling(seconds))) : null;
        _cooldown.SetActive(_timer != null);
        if (_timer != null)
            _timerWidget.BindDataContext(this, _timer);
        Hub.SectionManager.OnSectionChangeCompleted += OnSectionChanged;
    }

    protected override void AboutToHide()
    {
        Hub.SectionManager.OnSectionChangeCompleted -= OnSectionChanged;
        _timerWidget.ReleaseDataContext();
        base.AboutToHide();
    }

    protected override void OnUpdate()
    {
        if (_timer != null && HailingFrequenciesManager.Instance.GetHailingFrequencyCooldownForDock(CanvasContext.DrydockID) <= 0)
        {
            _timer = null;
            _cooldown.SetActive(false);
        }

        // A touch restarts the full wait. The time may run below zero while the canvas isn't
        // Visible yet; it is hidden once it is.
        if (Touches.Count > 0)
            _autoHideTimer = _popupAutoHideTimeInSeconds;
        else if ((_autoHideTimer -= Clock.UnscaledDelta) <= 0 && canvasController.VisibilityState == VisibilityState.Visible)
            canvasController.Hide();
    }

    void Send(Cosmetic hail)
    {
        if (_timer != null)
            return;
        HailingFrequenciesManager.Instance.SendHailingFrequency(CanvasContext, hail);
        canvasController.Hide();
    }

    void OnSectionChanged(SectionStatus status) => canvasController.Hide();
}
