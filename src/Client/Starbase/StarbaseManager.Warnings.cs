using System;
using System.Collections;
using Standard_Assets.Vantro.Shared;

namespace Vantro.Orvex.Starbase;

/// <summary>Warns of upgrades and levels that change what other players may do to this one.</summary>
public partial class StarbaseManager
{
    const string ToldOfMinesKey = "AttacksOnMinersExplained";
    const string ToldOfShipsKey = "AttacksOnShipsExplained";

    [Stored] SlideShowDialogContext _raidsExplained;

    /// <summary>Whether one attack is being explained, or about to be.</summary>
    bool _explainsAttack;

    /// <summary>Tests that raise a player at once have other things to press than its boxes.</summary>
    public static bool ExplainsAttacks { get; set; } = true;

    /// <summary>What the level of the player has opened to others and nobody has told him yet. He can't decline a level, so he isn't asked.</summary>
    Action? NextAttackToExplain => _specServiceCache.Required.GetPVPBandingData() is not { } banding ? null
        : LocalPlayer.Level >= banding.MiningPVPUnlock && !IsTold(ToldOfMinesKey) ? () => Explain(_localeSettings.MiningPVPLevelReached, banding.MiningPVPUnlock, ToldOfMinesKey)
        : LocalPlayer.Level >= banding.ShipPVPUnlock && !IsTold(ToldOfShipsKey) ? () => Explain(_localeSettings.ShipPVPLevelReached, banding.ShipPVPUnlock, ToldOfShipsKey)
        : LocalPlayer.Level >= banding.StationPVPUnlock && !_raidsExplained.IsViewed() ? () => SectionID.SlideShowDialog.Enter(_raidsExplained.With(banding.StationPVPUnlock))
        : null;

    static bool IsTold(string key) => PersistentPrefsManager.Instance.GetBool(key, false, true);

    void OnPlayerLevelChanged(int delta) => ExplainNextAttack();

    /// <summary>One after the other, each in its turn.</summary>
    void ExplainNextAttack()
    {
        if (!ExplainsAttacks || _explainsAttack || SectionManager.Current is SectionID.AppInit or SectionID.Login || NextAttackToExplain == null)
            return;
        _explainsAttack = true;
        UIManager.Instance.ShowInTurn(() =>
        {
            _explainsAttack = false;
            NextAttackToExplain?.Invoke();
        });
    }

    void Explain(MessageBoxContext words, int level, string key)
    {
        _explainsAttack = true;
        words.DescriptionContext.TextParameters = [level];
        words.OnSelection = _ =>
        {
            _explainsAttack = false;
            PersistentPrefsManager.Instance.SetBool(key, true, true);
            ExplainNextAttack();
        };
        words.ShowInTurn();
    }

    void PopulateWarningHelpers()
    {
        var banding = _specServiceCache.Required.GetPVPBandingData();
        _upgradeWarningHelpers.Clear();
        _upgradeWarningHelpers.AddRange(
        [
            new OperationsWarning(this, _localeSettings.ShipPVPLevelUnlock, banding.ShipPVPUnlock),
            new OperationsWarning(this, _localeSettings.MiningPVPLevelUnlock, banding.MiningPVPUnlock),
            new StationPVPWarningHelper(this, _localeSettings.StationPVPLevelUnlock, banding.StationPVPUnlock),
        ]);
        _upgradeWarningHelpers.Add(new ArmadaBuildingInfo(this, _localeSettings.ArmadaBuildingUnlock));
    }

    /// <summary>A warning that may have a section of its own. Without one it is a box.</summary>
    abstract class UpgradeWarning(StarbaseManager manager, MessageBoxContext context) : WarningHelperUtility(manager, context)
    {
        protected virtual SectionID? Section => null;

        protected override void ShowMessage()
        {
            if (Section is { } section && SectionSceneChangeController.IsOpen(section))
                section.Enter(_messageBoxContext);
            else
                base.ShowMessage();
        }

        protected override void CustomiseWarningBox()
        {
        }

        protected override void HandleWarningOK()
        {
            Return();
            base.HandleWarningOK();
        }

        protected override void HandleWarningCancel()
        {
            Return();
            base.HandleWarningCancel();
        }

        void Return()
        {
            if (Section is { IsCurrent: true })
                GoBack().RunApart();
        }

        static IEnumerator GoBack()
        {
            yield return null;
            SectionManager.GoBack();
        }
    }

    /// <summary>Warns once the station reaches a level, unless the player has reached it before, and others go by that.</summary>
    class OperationsWarning(StarbaseManager manager, MessageBoxContext context, int level) : UpgradeWarning(manager, context)
    {
        protected override bool EvaluateWarning() => _target is ModuleData { ModuleID: OpsModuleId } operations && operations.NextLevel == level && LocalPlayer.Level < level;

        protected override void CustomiseWarningBox() => _messageBoxContext.DescriptionContext.TextParameters = [level];
    }

    sealed class StationPVPWarningHelper(StarbaseManager manager, MessageBoxContext context, int level) : OperationsWarning(manager, context, level)
    {
        protected override SectionID? Section => SectionID.Starbase_Level_UpgradeWarning;
    }

    sealed class ArmadaBuildingInfo(StarbaseManager manager, MessageBoxContext context) : UpgradeWarning(manager, context)
    {
        protected override SectionID? Section => SectionID.Starbase_Armada_Building;

        protected override bool EvaluateWarning() => _target is ModuleData { ModuleID: ModuleIDConsts.ArmadaBuilding, CurrentLevel: 0 };
    }
}
