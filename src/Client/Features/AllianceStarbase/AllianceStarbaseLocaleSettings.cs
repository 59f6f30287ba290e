using Standard_Assets.Vantro.Shared;

namespace Vantro.Orvex.Alliances;

/// <summary>What members read of the common station in the chat, and what is asked before it is recalled.</summary>
public class AllianceStarbaseLocaleSettings : SettingsAsset
{
    const string Category = "alliance_starbase";

    [Stored] LocaleTextContext _allianceStarbaseBuiltContext = new("alliance_starbase_base_built_chat_message", Category);
    [Stored] LocaleTextContext _allianceStarbaseModuleBuildStartedContext = new("alliance_starbase_module_build_started_chat_message", Category);
    [Stored] LocaleTextContext _allianceStarbaseModuleUpgradeStartedContext = new("alliance_starbase_module_upgrade_started_chat_message", Category);
    [Stored] LocaleTextContext _allianceStarbaseModuleBuildFinishedContext = new("alliance_starbase_module_build_finished_chat_message", Category);
    [Stored] LocaleTextContext _allianceStarbaseModuleUpgradeFinishedContext = new("alliance_starbase_module_upgrade_finished_chat_message", Category);
    [Stored] LocaleTextContext _recallTitleContext = new("alliance_starbase_recall_title", Category);
    [Stored] LocaleTextContext _recallMessageContext = new("alliance_starbase_recall_message", Category);
    [Stored] LocaleTextContext _recallMessageRestingContext = new("alliance_starbase_recall_message_resting", Category);
    [Stored]
    GenericButtonContext _recallOkButtonContext = new()
    {
        MainTextContext = new LocaleTextContext("alliance_starbase_recall_ok_button", Category), LayoutType = ButtonLayoutType.LabelOnly, OverrideLabelConfiguration = true
    };
    [Stored]
    GenericButtonContext _recallCancelButtonContext = new()
    {
        MainTextContext = new LocaleTextContext("shared_cancel_caps", "shared_common"), LayoutType = ButtonLayoutType.LabelOnly, OverrideLabelConfiguration = true
    };
    [Stored] LocaleTextContext _recallDefendingTooltipHeaderContext = new("cannot_recall_under_attack_title", Category);
    [Stored] LocaleTextContext _recallDefendingTooltipDescriptionContext = new("cannot_recall_under_attack_message", Category);
    [Stored] LocaleTextContext _recallAssaultingTooltipHeaderContext = new("cannot_recall_assaulting_title", Category);
    [Stored] LocaleTextContext _recallAssaultingTooltipDescriptionContext = new("cannot_recall_assaulting_message", Category);

    [Stored] LocaleTextContext _poorBankTitleContext = new("poor_bank_title", Category);
    [Stored] LocaleTextContext _poorBankTextContext = new("poor_bank_text", Category);

    public LocaleTextContext PoorBankTitleContext => _poorBankTitleContext;
    public LocaleTextContext PoorBankTextContext => _poorBankTextContext;
    public LocaleTextContext RecallTitleContext => _recallTitleContext;
    public LocaleTextContext RecallMessageContext => _recallMessageContext;

    /// <summary>Gets how long it is until it can be moved again.</summary>
    public LocaleTextContext RecallMessageRestingContext => _recallMessageRestingContext;
    public GenericButtonContext RecallCancelButtonContext => _recallCancelButtonContext;
    public GenericButtonContext RecallOkButtonContext => _recallOkButtonContext;

    /// <summary>Why it can't be recalled now.</summary>
    /// <param name="isUnderAttack">Or else its alliance attacks another one.</param>
    public (LocaleTextContext Header, LocaleTextContext Description) WhyNoRecall(bool isUnderAttack) => isUnderAttack
        ? (_recallDefendingTooltipHeaderContext, _recallDefendingTooltipDescriptionContext)
        : (_recallAssaultingTooltipHeaderContext, _recallAssaultingTooltipDescriptionContext);

    /// <summary>Words for the chat. The first level is "built" by somebody; of later ones one reads the level.</summary>
    public LocaleTextContext WordsFor(int moduleId, int level, bool started) => (started, level) switch
    {
        (true, 1) when moduleId == ModuleIDConsts.ASBOperationsModuleId => _allianceStarbaseBuiltContext,
        (true, 1) => _allianceStarbaseModuleBuildStartedContext,
        (true, _) => _allianceStarbaseModuleUpgradeStartedContext,
        (false, 1) => _allianceStarbaseModuleBuildFinishedContext,
        _ => _allianceStarbaseModuleUpgradeFinishedContext
    };
}
