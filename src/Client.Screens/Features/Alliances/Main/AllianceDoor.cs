namespace Vantro.Orvex.Alliances;

/// <summary>Leads from the alliance to one of its rooms. A room that the player can't enter has no door.</summary>
public class AllianceDoor : Behaviour
{
    [Stored] SectionID _section;
    [Stored] Button _button;

    /// <summary>What the section is told.</summary>
    object? Argument => _section switch
    {
        SectionID.Shop_List => ShopCategory.Alliances,
        SectionID.Consumables => new SceneArgs { [ConsumablesSceneArguments.ConsumablesMainSceneKey] = new ConsumablesSceneArguments(ConsumableTab.Alliance, null) },
        _ => null
    };

    /// <summary>Nobody looks for those who come behind an empty list of one's own, nor the other way round.</summary>
    SectionID Target => _section switch
    {
        SectionID.Alliance_Armadas when IsThreatened && ArmadaManager.Instance.GetAllianceAttackingArmadas().Count == 0 => SectionID.Alliance_Armadas_Threats,
        SectionID.Alliance_Armadas_Threats when !IsThreatened => SectionID.Alliance_Armadas,
        _ => _section
    };

    static bool IsThreatened => ArmadaManager.Instance.GetAllianceDefendingArmadas().Count > 0;

    protected override void OnCreated()
    {
        _button.Clicked.Add(Enter);
        AllianceEvents.AllianceMemberRankChangedEvent += ShowIfOpen;
        AllianceEvents.LocalAllianceSyncedEvent += ShowIfOpen;
        ShowIfOpen(null);
    }

    void ShowIfOpen(object? news) => SceneObject.SetActive(SectionSceneChangeController.IsOpen(_section) && AllianceManager.Instance.MayEnter(_section));

    void Enter()
    {
        if (_section == SectionID.Alliance_Starbase_Management)
            AllianceStarbaseManager.Instance.Enter();
        else
            Target.Enter(Argument);
    }
}
