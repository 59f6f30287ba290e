using Vantro.Client.Animation;
using Vantro.Client.UI;
using Vantro.Engine;
using Vantro.Orvex.Alliances;
using Vantro.Orvex.Tutorial;
using Vantro.OrvexServer.Models;

namespace Vantro.Orvex.Starbase;

/// <summary>A module's level, and whether it can rise.</summary>
public class StationFloatyDetailsWidget : Widget<ModuleData>
{
    static readonly int StateHash = NameHash.Of("State");
    static readonly int ShowTriggerHash = NameHash.Of("ShowTrigger");

    // "State" of the animator.
    const int Nothing = 0;
    const int CanBeBuilt = 1;
    const int CanRise = 2;
    const int TooExpensive = 4;

    [Stored(Optional = true)] TextLocalizer? _levelLabel;
    [Stored(Optional = true)] Animator? _animator;
    [Stored(Optional = true)] SemaphoreButtonListener? _button;
    [Stored(Optional = true)] TutorialUIComponent? _tutorialUiComponent;

    // One box for ever: a label that is drawn often allocates nothing.
    readonly BoxedInt _boxedCurrentLevel = new();
    object[]? _textParamenters;

    protected override void OnEnabled()
    {
        base.OnEnabled();
        if (_button != null)
            _button.SubscribeToEvent(OnClicked);
    }

    protected override void OnDisabled()
    {
        if (_button != null)
            _button.UnsubscribeFromEvent(OnClicked);
        base.OnDisabled();
    }

    protected override int ReactiveFlags => ModuleData.DirtyFlagsConsts.Level | ModuleData.DirtyFlagsConsts.BuildStatus | ModuleData.DirtyFlagsConsts.ActionCost;

    protected override void SetWidgetData()
    {
        _textParamenters ??= [_boxedCurrentLevel];
        if (_levelLabel != null && m_context.CurrentStatus != BuildStatus.ReadyToBuild)
        {
            if (_boxedCurrentLevel.IntValue != m_context.CurrentLevel)
            {
                _boxedCurrentLevel.IntValue = m_context.CurrentLevel;
                _levelLabel.SetDirty();
            }

            _levelLabel.SetTextParameters(_textParamenters);
        }

        UpdateUpgradeAvailableState();
        if (_tutorialUiComponent != null)
            _tutorialUiComponent.TutorialId = TutorialManager.Instance.GetModuleUIID(m_context.ModuleID);
        _animator.SetTriggerSafe(ShowTriggerHash);
    }

    void UpdateUpgradeAvailableState() => _animator.SetIntegerSafe(StateHash,
        m_context.CurrentStatus == BuildStatus.ReadyToBuild ? CanBeBuilt
        : m_context.CurrentStatus != BuildStatus.UpgradeAvailable_Requirements_Met ? Nothing
        : m_context.CanAffordAllUpgradeCosts() ? CanRise
        : TooExpensive);

    void OnClicked()
    {
        if (m_context == null)
            return;
        if (m_context.IsAllianceModule)
            AllianceStarbaseManager.Instance.ModuleClicked(m_context, false);
        else
            StarbaseManager.Instance.ModuleClicked(m_context, false);
    }
}
