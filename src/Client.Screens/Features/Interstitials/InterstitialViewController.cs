/*
 * Picks a widget for the bound message and shows it, on entry and whenever the message changes.
 * RefreshContent hides the active widget, finds the layout type from the template id, takes the
 * widget from that type's spawn info and binds it. Closing is only a request: CloseWhenReady sets
 * a flag, and OnUpdate tries to go back until the section change is accepted.
 */
using System.Collections.Generic;
using Flags = Vantro.Orvex.Interstitial.InterstitialContext.DirtyFlagsConsts;

namespace Vantro.Orvex.Interstitial;

/// <summary>Shows a message in the layout that it wants. One that can't be shown closes the screen, which leads back to where the player was.</summary>
public class InterstitialViewController : ViewController<InterstitialContext>
{
    [Stored] InterstitialWidgetSpawnInfo _singleButtonInterstitial = new();
    [Stored] InterstitialWidgetSpawnInfo _dualButtonInterstitial = new();
    [Stored] SceneObject _widgetContainer;

    Dictionary<InterstitialType, InterstitialWidgetSpawnInfo> _interstitialTypeToInfoDict = [];
    InterstitialBaseWidget? _activeInterstitial;
    bool _closeWhenPossible;

    protected override void OnCreated()
    {
        // A field initializer can't read other instance fields, so the map is filled here. A
        // further InterstitialType needs its own entry, or the lookup in DisplayInterstitialOfType
        // throws.
        _interstitialTypeToInfoDict = new() { [InterstitialType.SingleButton] = _singleButtonInterstitial, [InterstitialType.DualButton] = _dualButtonInterstitial };
        base.OnCreated();
    }

    protected override void OnDidBindCanvasContext() => Hear(m_context.DirtyFlagsObservable, OnChanged, Flags.Message);

    protected override void OnAboutToReleaseCanvasContext()
    {
        // Clear destroys both widgets, so the reference goes too, and HideActiveInterstitial then
        // finds nothing to do.
        _activeInterstitial = null;
        _singleButtonInterstitial.Clear();
        _dualButtonInterstitial.Clear();
    }

    protected override void AboutToShow() => RefreshContent();

    protected override void AboutToHide()
    {
        _closeWhenPossible = false;
        HideActiveInterstitial();
    }

    /// <summary>The way back is refused while the game is still on its way here, and for a moment after.</summary>
    protected override void OnUpdate()
    {
        if (Keyboard.WentDown(Key.Escape))
            CloseWhenReady();
        // The request stays set until the step back returns true, so a refused one is tried again
        // at the next update. The section checks keep it from acting on another screen or in the
        // middle of a change.
        if (_closeWhenPossible && Sections is { CurrentSection: SectionID.Interstitial, IsSectionChangeInProgress: false } sections && sections.TriggerGoBackToLastValidSection(false))
            _closeWhenPossible = false;
    }

    public void CloseWhenReady() => _closeWhenPossible = true;

    void OnChanged(int flags) => RefreshContent();

    void RefreshContent()
    {
        // A new message cancels a close asked for the one before. This has to come before Fail,
        // which sets the flag again.
        _closeWhenPossible = false;
        HideActiveInterstitial();
        if (CanvasContext?.Interstitial is not { } message)
        {
            Fail("Unable to display interstitial as no InAppMessage set. Closing");
            return;
        }

        var type = InterstitialManager.Instance.GetInterstitialTypeForTemplate(message.Message.TemplateId);
        if (type == InterstitialType.None)
            Fail($"Unable to display interstitial as TemplateId '{message.Message.TemplateId}' is not supported. Closing.");
        else
            DisplayInterstitialOfType(type, message);
    }

    void DisplayInterstitialOfType(InterstitialType type, InterstitialMessage message)
    {
        _activeInterstitial = _interstitialTypeToInfoDict[type].Take(_widgetContainer);
        // Take may return a widget that an earlier HideActiveInterstitial switched off.
        _activeInterstitial.SceneObject.SetActive(true);
        _activeInterstitial.BindDataContext(this, message);
        _activeInterstitial.Show(CloseWhenReady);
    }

    void HideActiveInterstitial()
    {
        if (_activeInterstitial == null)
            return;
        // The widget is released and switched off but not destroyed, because its spawn info hands
        // it out again.
        _activeInterstitial.ReleaseDataContext();
        _activeInterstitial.SceneObject.SetActive(false);
        _activeInterstitial = null;
    }

    void Fail(string why)
    {
        Debug.LogError(why);
        CloseWhenReady();
    }
}
