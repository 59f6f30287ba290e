namespace Vantro.Orvex.Alliances;

/// <summary>What is said about alliances. Copy a text before you fill it in: everybody shares these.</summary>
public class AllianceLocaleSettings : SettingsAsset
{
    // Names
    [Stored] public LocaleTextContext UnknownContext = new("name_unknown", "player");
    [Stored] public LocaleTextContext NameContext = new("shared_single_value", "shared_common");

    /// <summary>Gets tag, name and the sign of how both alliances stand.</summary>
    [Stored] public LocaleTextContext TagAndNameAndDiplomacyStatusContext = new("name_with_tag", "player");

    /// <summary>{0} in the id is the rank's level: 0 leads.</summary>
    [Stored] public LocaleTextContext MemberRankLocaleContext = Text("rank_{0}");
    [Stored] public LocaleTextContext AllianceFactionRankContext = new("factions_rank_{0}", "factions");

    [Stored] public LocaleTextContext StarName = new("title_{0}", "entity");

    /// <summary>Gets the star and its level.</summary>
    [Stored] public LocaleTextContext SystemNameTemplate = new("system_with_level", "navigation");

    // Who can come in
    [Stored] public LocaleTextContext GiveToBankContext = Text("bank_give");
    [Stored] public LocaleTextContext AllianceFullContext = Text("alliances_status_full");
    [Stored] public LocaleTextContext AlliancePrivateContext = Text("alliances_status_private");
    [Stored] public LocaleTextContext AllianceFullLongContext = Text("alliances_status_full_long");
    [Stored] public LocaleTextContext AlliancePrivateLongContext = Text("alliances_status_private_long");

    // Why somebody can't be invited
    [Stored] public LocaleTextContext UserIsNotInAllianceTooltip = Text("invite_without_alliance");
    [Stored] public LocaleTextContext PlayerIsAlreadyInAllianceTooltipContext = Text("invite_taken");
    [Stored] public LocaleTextContext NoPermissionToInviteTooltipContext = Text("invite_no_right");
    [Stored] public LocaleTextContext AllianceIsFullTooltipContext = Text("invite_full");
    [Stored] public LocaleTextContext PlayerIsOfOtherServerTooltipContext = Text("invite_elsewhere");
    [Stored] public LocaleTextContext PlayerAlreadyHasInviteTooltipContext = Text("invite_sent");
    [Stored] public LocaleTextContext AllianceNoAccountFoundTitleContext = Text("alliances_search_invalid");
    [Stored] public LocaleTextContext AllianceNoAccountFoundContext = Text("alliances_no_account_found");

    // The form of an alliance
    [Stored] public LocaleTextContext NameInputTitleLocale = Text("form_name_title");
    [Stored] public LocaleTextContext NameInputPromptLocale = Text("form_name_prompt");
    [Stored] public LocaleTextContext TagInputTitleLocale = Text("form_tag_title");
    [Stored] public LocaleTextContext TagInputPromptLocale = Text("form_tag_prompt");
    [Stored] public LocaleTextContext SloganInputTitleLocale = Text("form_slogan_title");
    [Stored] public LocaleTextContext SloganInputPromptLocale = Text("form_slogan_prompt");
    [Stored] public LocaleTextContext AllianceEmptyNameOrTagContext = Text("alliances_empty_name_tag");
    [Stored] public LocaleTextContext DiscardChangesTitleLocale = Text("discard_title");
    [Stored] public LocaleTextContext DiscardChangesDescriptionLocale = Text("discard_text");

    // What has failed
    [Stored] public LocaleTextContext ErrorTitleLocale = Text("failed_title");
    [Stored] public LocaleTextContext AllianceCreationFailedContext = Text("alliances_creation_failed_desc");
    [Stored] public LocaleTextContext AllianceCreationTooEarlyContext = new("alliance_error_26", "shared_common");

    /// <summary>{0} in the id says which rule was broken.</summary>
    [Stored] public LocaleTextContext AllianceFieldValidationErrorContext = new("field_validation_error_{0}", "shared_common") { OverrideBaseIdentifier = true };
    [Stored] public LocaleTextContext CreationErrorDescriptionLocaleContext = Text("create_failed_text");
    [Stored] public LocaleTextContext EditErrorDescriptionLocaleContext = Text("edit_failed_text");
    [Stored] public LocaleTextContext AllianceTryContributeLaterContext = Text("alliances_try_contribute_later");
    [Stored] public LocaleTextContext AllianceContributionMaxLevelWarningMessage = Text("alliance_contribution_max_level_warning_message");

    // Members. The first text of each gets the name; those of ranks the new rank, too.
    [Stored] public LocaleTextContext KickMemberTitleLocale = Text("kick_title");
    [Stored] public LocaleTextContext KickMemberDescriptionLocale = Text("kick_text");
    [Stored] public LocaleTextContext PromoteMemberTitleLocale = Text("promote_title");
    [Stored] public LocaleTextContext PromoteMemberDescriptionLocale = Text("promote_text");
    [Stored] public LocaleTextContext TransferLeadershipTitleLocale = Text("lead_title");
    [Stored] public LocaleTextContext TransferLeadershipDescriptionLocale = Text("lead_text");
    [Stored] public LocaleTextContext DemoteMemberTitleLocale = Text("demote_title");
    [Stored] public LocaleTextContext DemoteMemberDescriptionLocale = Text("demote_text");

    // Crates
    [Stored] public LocaleTextContext RewardInfoTitleContext = Text("crates_title");
    [Stored] public LocaleTextContext RewardInfoDescriptionContext = Text("crates_text");

    // Lines of the chat. The first two are said by the player.
    [Stored] public LocaleTextContext AllianceChatPlayerJoinContext = Text("alliance_chat_player_join");
    [Stored] public LocaleTextContext AllianceChatPlayerLeftContext = Text("alliance_chat_player_left");

    /// <summary>Gets the colour of the name, the name and what was said.</summary>
    [Stored] public LocaleTextContext AllianceChatPreviewContext = Text("alliances_chat_preview_format");
    [Stored] public Color AllianceChatPreviewPlayerColour = new(0.49f, 0.87f, 0.99f);

    // How long texts may be, for as long as the server hasn't said
    [Stored] public int NameFallbackCharacterLimit = 30;
    [Stored] public int NameFallbackCharacterMinimum = 4;
    [Stored] public int TagFallbackCharacterLimit = 5;
    [Stored] public int TagFallbackCharacterMinimum = 2;
    [Stored] public int SloganFallbackCharacterLimit = 100;
    [Stored] public int AnnouncementFallbackCharacterLimit = 200;

    /// <summary>Emblems are counted from 0.</summary>
    [Stored] public int EmblemImageLastIndex = 13;

    static LocaleTextContext Text(string identifier) => new(identifier, "alliances");
}
