using System.Collections;
using Standard_Assets.Vantro.Shared;
using Vantro.Client.Core;
using Vantro.Client.Sections;
using Vantro.Client.UI;
using Vantro.Orvex.ManagerUtilities;
using Vantro.OrvexServer.Models;

namespace Vantro.Orvex.Starbase;

/// <summary>Warns of upgrades that change what other players may do to this one.</summary>
public partial class StarbaseManager
{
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
        if (_localeSettings.ArmadaBuildingUnlock != null)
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

    /// <summary>Warns once the station reaches a level.</summary>
    class OperationsWarning(StarbaseManager manager, MessageBoxContext context, int level) : UpgradeWarning(manager, context)
    {
        protected override bool EvaluateWarning() => _target is ModuleData { ModuleID: OpsModuleId } operations && operations.NextLevel == level;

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
