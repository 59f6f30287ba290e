using System.Numerics;

namespace Vantro.Orvex.OfficerPresets;

/// <summary>An officer in a row of a crew: a tap selects them, and then a button leads to all about them.</summary>
public class OfficerInfoButtonHandlerWidget : Widget<Officer>, IFocusState
{
    static readonly int SelectedHash = NameHash.Of("Selected");

    [Stored] Animator _animator;
    [Stored] GenericButtonWidget _infoButtonWidget;
    [Stored] Button _selectedButton;
    [Stored] FocusStateSettings _focusState;

    /// <summary>Knows who it is, where a list doesn't tell.</summary>
    [Stored] OfficerWidget _officerWidget;

    /// <summary>What scrolls isn't selected any more.</summary>
    [Stored(Optional = true)] ScrollView? _scrollView;

    readonly OfficerDetailPoupContext _officerDetailPopupContext = new();
    bool _selectedState;

    /// <summary>Null for an empty seat.</summary>
    Officer? Shown => m_context ?? _officerWidget.Context;

    protected override void OnEnabled()
    {
        base.OnEnabled();
        OnClick(_selectedButton, OnSelectedButtonPressed);
        OnClick(_infoButtonWidget, OnInfoButtonClicked);
        Hear(ref _focusState.OnFocusChangedEvent, OnFocusChanged);
        if (_scrollView != null)
            Hear(_scrollView.Changed, OnScrolled);
    }

    protected override void OnDisabled()
    {
        _officerDetailPopupContext.Officer = null;
        Select(false);
    }

    protected override void OnAboutToReleaseContext() => Select(false);

    void OnFocusChanged(IFocusState other)
    {
        if (!ReferenceEquals(other, this))
            Select(false);
    }

    void OnScrolled(Vector2 position) => Select(false);

    void OnSelectedButtonPressed()
    {
        Select(!_selectedState && Shown != null);
        _focusState.TriggerFocusStateChange(this);
    }

    void OnInfoButtonClicked()
    {
        // A row shows copies, and the player wants to know about the real officer.
        _officerDetailPopupContext.Officer = Shown is not { } officer ? null : OrvexApp.Service<OfficerService>().GetOfficerById(officer.Id);
        Popups.ShowOfficerDetailPopup(_officerDetailPopupContext);
        Select(false);
    }

    void Select(bool isSelected)
    {
        _selectedState = isSelected;
        _animator.SetBoolSafe(SelectedHash, isSelected);
    }
}
