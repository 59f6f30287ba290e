/*
 * Shows through pips and an animator whether the bound item is new for one type of flag.
 * SetWidgetData asks the flag type for the answer; the manager's events carry no state into the
 * widget but only prompt a refresh, if they concern this type and this item.
 */
namespace Vantro.UI.NewFlags;

/// <summary>A mark on what the player hasn't looked at yet.</summary>
public class NewFlagWidget : Widget<INewFlaggable>
{
    [Stored] NewFlagType _flagType;

    /// <summary>The mark may appear while the player looks.</summary>
    [Stored] bool _reactToNewFlagRaising = true;

    /// <inheritdoc cref="_reactToNewFlagRaising"/>
    [Stored] bool _reactToNewFlagClearing = true;

    /// <summary>Gets "IsNew".</summary>
    [Stored(Optional = true)] Animator? _isNewAnimator;
    [Stored] NotificationPipWidgetHelper?[] _pipHelpers = [];

    AnimatorParameterInfo _newAnimParameterInfo;

    static NewFlagsManager NewFlags => NewFlagsManager.Instance;

    protected override void OnCreated()
    {
        _newAnimParameterInfo = new AnimatorParameterInfo(_isNewAnimator, "IsNew", true);
        NewFlags.NewFlagSetEvent += OnRaised;
        NewFlags.NewFlagClearedEvent += OnCleared;
    }

    protected override void SetWidgetData() => Show(_flagType.IsNew(m_context.NewFlagID));

    protected override void ClearWidgetData() => Show(false);

    void Show(bool isNew)
    {
        foreach (var helper in _pipHelpers)
        {
            if (helper != null)
                helper.ShowMark(isNew);
        }

        if (_isNewAnimator != null)
            _isNewAnimator.SetParameter(_newAnimParameterInfo, isNew);
    }

    void OnRaised(NewFlagType type, long id)
    {
        if (_reactToNewFlagRaising)
            Follow(type, id);
    }

    void OnCleared(NewFlagType type, long id)
    {
        // With the switch off, a mark that is cleared elsewhere stays visible until something else
        // refreshes the widget.
        if (_reactToNewFlagClearing)
            Follow(type, id);
    }

    void Follow(NewFlagType type, long id)
    {
        // The subscriptions begin at creation, so an event can come while nothing is bound; the
        // null test has to stand before the id is read.
        if (m_context != null && type == _flagType && id == m_context.NewFlagID)
            RefreshAppearance();
    }
}
