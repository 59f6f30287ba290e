using AbilityType = Vantro.Orvex.Officers.OfficerAbilityItemContext.AbilityType;
using State = Vantro.Orvex.Officers.OfficerAbilityItemContext.State;
using VFXFlags = Vantro.Orvex.OfficerAssignment.OfficerAssignmentViewController.VFXFlags;

namespace Vantro.Orvex.OfficerAssignment;

/// <summary>How strong the ship is with the staged crew, and what everybody does there.</summary>
public class OfficerAssignmentDetailsLocalViewController : LocalViewController<OfficerAssignmentViewContext, OfficerAssignmentViewContext>
{
    [Stored] StatGroupWidget _officerCoreStatSums;
    [Stored] SceneObject _attackProgressVFX;
    [Stored] SceneObject _defenseProgressVFX;
    [Stored] SceneObject _healthProgressVFX;

    /// <summary>The captain's manoeuvre.</summary>
    [Stored] OfficerAbilityItemWidget _officerAbilityItem;
    [Stored] OfficerAbilityGroupWidget _officerAbilityGroup;

    /// <summary>Shows the strength with the staged crew, and how much of it is new.</summary>
    [Stored] TextLocalizer _strength;
    [Stored] TextLocalizer _gain;
    [Stored] TextLocalizer _loss;

    public override void BindDataContext(IDataContextProvider? provider, object? dataContext)
    {
        base.BindDataContext(provider, dataContext);
        if (localContext == null)
            return;

        _officerCoreStatSums.Present(null, localContext.SyntheticOfficersFleet);
        _officerCoreStatSums.Compare(localContext.ModifiedFleet);
        Hear(ref localContext.OnVFXRequired, HandleVFXConfig);
        Hear(ref localContext.OnModifiedFleetModifiedEvent, ShowCrew);
        HandleVFXConfig(0);
        ShowCrew();
    }

    public override void ReleaseDataContext()
    {
        if (localContext != null)
        {
            _officerCoreStatSums.Drop();
            _officerAbilityItem.Drop();
            _officerAbilityGroup.Drop();
        }

        base.ReleaseDataContext();
    }

    void ShowCrew()
    {
        var (staged, before) = (localContext.ModifiedFleet!, localContext.SyntheticOfficersFleet!);
        _officerCoreStatSums.RefreshAppearance();
        _officerAbilityItem.Present(null, new OfficerAbilityItemContext(staged.Captain?.CaptainsManeuver, AbilityType.CaptainsManeuver, staged.Captain == null ? State.Empty : State.NoAbility));
        _officerAbilityGroup.Present(null, new OfficerAbilityGroupContext(staged.FleetOfficersWithLockedCrew, localContext.CurrentFleet.Ship));

        var strength = staged.GetStat(StatType.TotalStrength).CurrentValue;
        var difference = strength - before.GetStat(StatType.TotalStrength).CurrentValue;
        _strength.SetTextParameters(strength);
        _gain.SetShown(difference > 0);
        _gain.SetTextParameters(difference);
        _loss.SetShown(difference < 0);
        _loss.SetTextParameters(difference);
    }

    void HandleVFXConfig(int bars)
    {
        var risen = (VFXFlags)bars;
        _attackProgressVFX.SetActive(risen.HasFlag(VFXFlags.AttackBar));
        _defenseProgressVFX.SetActive(risen.HasFlag(VFXFlags.DefenseBar));
        _healthProgressVFX.SetActive(risen.HasFlag(VFXFlags.HealthBar));
    }
}
