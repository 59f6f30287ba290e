namespace Vantro.Orvex.AwayTeams;

/// <summary>What is said about tasks for officers, and asked while the player chooses who goes.</summary>
public class AwayTeamsLocaleSettings : SettingsAsset
{
    const string Category = "away_teams";

    [Stored] public MessageBoxContext AssignOfficerOnShipDocked = null!;
    [Stored] public MessageBoxContext AssignCaptainOnShipDocked = null!;
    [Stored] public MessageBoxContext AssignOfficerOnShipDamaged = null!;
    [Stored] public MessageBoxContext AssignOfficerOnShipDeployed = null!;
    [Stored] public MessageBoxContext StartAwayTeamsEmpty = null!;
    [Stored] public MessageBoxContext StartAwayTeamsRequiredOfficerNotAssigned = null!;
    [Stored] public MessageBoxContext AssignmentInfoPopupContext = null!;
    [Stored] public MessageBoxContext OfficerAssignedToAwayTeam = null!;
    [Stored] public MessageBoxContext OfficerBackFromAwayTeam = null!;

    [Stored] LocaleTextContext _assignmentSuccessTextContext = Text("outcome_success");
    [Stored] LocaleTextContext _assignmentCriticalSuccessTextContext = Text("outcome_triumph");
    [Stored] LocaleTextContext _assignmentFailedTextContext = Text("outcome_fail");
    [Stored] LocaleTextContext _officerNameLocaleIdentifier = new("officer_name_{0}", "officer_names");
    [Stored] LocaleTextContext _shipNameLocaleIdentifier = new("fleet_common_name_{0}_long", "fleet_names");

    [Stored] public LocaleTextContext ManualRefreshPopupTitleContext = Text("refresh_title");

    /// <summary>How often there are others in hours, and how long it is until then.</summary>
    [Stored] public LocaleTextContext ManualRefreshPopupDescriptionContext = Text("refresh_words");
    [Stored] public LocaleTextContext ManualRefreshPopupCancelButtonContext = Text("refresh_no");
    [Stored] public LocaleTextContext ManualRefreshPopupConfirmButtonContext = Text("refresh_yes");
    [Stored] public LocaleTextContext InProgressScreenTitleContext = Text("title_under_way");
    [Stored] public LocaleTextContext BackScreenTitleContext = Text("title_back");
    [Stored] public LocaleTextContext StartNewAssignmentTitleContext = Text("title_choose");
    [Stored] public LocaleTextContext NoRefreshTooltipEmptyList = Text("refresh_nothing");
    [Stored] public LocaleTextContext NoRefreshTooltipAllInProgress = Text("refresh_all_away");
    [Stored] public LocaleTextContext NoRefreshTooltipTeamIsBack = Text("refresh_back");

    [Stored] public LocaleTextContext HyperLinkPopupTitleContext = Text("about_title");
    [Stored] public LocaleTextContext HyperLinkPopupDescriptionContext = Text("about_list");

    [Stored] public LocaleTextContext SomebodyLeads = Text("needs_leader");

    /// <summary>Gets the officer's name.</summary>
    [Stored] public LocaleTextContext CertainLeader = Text("needs_certain_leader");

    public LocaleTextContext GetRewardPopUpTextContext(AwayAssignmentOutcome assignmentOutcome) => assignmentOutcome switch
    {
        AwayAssignmentOutcome.CriticalSuccess => _assignmentCriticalSuccessTextContext,
        AwayAssignmentOutcome.Success => _assignmentSuccessTextContext,
        _ => _assignmentFailedTextContext
    };

    /// <summary>What happened out there.</summary>
    public static LocaleTextContext StoryOf(AwayAssignmentInstance assignment, bool isSuccess) =>
        new(isSuccess ? "task_{0}_done" : "task_{0}_failed", Category) { OverrideBaseIdentifier = true, IdentifierParameters = [assignment.IdRefs.LocaId] };
    public LocaleTextContext NameOf(Officer officer) => new(_officerNameLocaleIdentifier) { IdentifierParameters = [officer.Spec.IdRefs.LocaId] };
    public LocaleTextContext NameOf(FleetPlayerData fleet) => new(_shipNameLocaleIdentifier) { IdentifierParameters = [fleet.Index] };

    static LocaleTextContext Text(string key) => new(key, Category);
}
