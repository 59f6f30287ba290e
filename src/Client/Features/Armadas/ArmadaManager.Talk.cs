namespace Vantro.Orvex.Armadas;

/// <summary>Armadas need others, so the alliance hears of them.</summary>
public partial class ArmadaManager
{
    const string Texts = "armadas";

    public Bookmark GetArmadaBookmark(ArmadaAttack armada) => new(PlaceOf(armada), BookmarkLocationType.SystemSpace);

    /// <summary>Opens the alliance's channel with a call, for the player to send or to change.</summary>
    /// <param name="armadaLocaleSettings">Null for nothing but the link.</param>
    public void PrepareMessageToShareArmadaInChat(ArmadaAttack armada, ArmadaViewerLocaleSettings? armadaLocaleSettings, Bookmark? armadaBookmark) =>
        Chat.PrepareMessage(RallyCall(armada, armadaLocaleSettings, LinkTo(armada, armadaBookmark)), ChatChannelCategory.Alliance);

    public void SendArmadaCreationMessageToAllianceChat(ArmadaAttack armada, int level)
    {
        // Nobody could join a solo armada.
        if (armada.Target?.Category == FleetArmadaCategory.Solo || Chat.GetAllianceChannel() is not { } channel)
            return;

        var link = LinkTo(armada, null);
        var words = armada.Target?.Type == ArmadaTargetType.AllianceStation
            ? new LocaleTextContext("assault_created_chat_message_new", Texts, [link])
            : new LocaleTextContext(armada.IsMtaCombat ? "mta_created_chat_message_new" : "armada_created_chat_message_new", Texts, [NameOfTarget(armada), level, link]);
        Chat.SendMessage(channel.ChannelID, LocaleUtilities.Localize(words, true, true), null);
    }

    static string RallyCall(ArmadaAttack armada, ArmadaViewerLocaleSettings? texts, string link)
    {
        if (texts == null)
            return link;

        var isOwn = armada.RelationType is ArmadaRelationType.OwnedByLocalPlayer or ArmadaRelationType.OwnedByLocalPlayerSolo;
        var isAgainstMe = armada.RelationType is ArmadaRelationType.HostileToLocalPlayer or ArmadaRelationType.HostileToLocalPlayerSolo;
        if (armada.Target?.Type == ArmadaTargetType.AllianceStation)
            return (isOwn ? texts.RallyCallToAttackAssault : armada.RelationType == ArmadaRelationType.HostileToLocalPlayerAlliance ? texts.RallyCallToDefendAssault : null) is { } assault
                ? Say(assault, link) : link;

        var words = isOwn ? armada.IsMtaCombat ? texts.RallyCallToAttackMTA : texts.RallyCallToAttack
            : isAgainstMe ? armada.IsMtaCombat ? texts.RallyCallToDefendMTA : texts.RallyCallToDefend : null;
        return words == null ? link : Say(words, NameOfTarget(armada), armada.TargetUserProfile?.Level ?? 0, link);
    }

    static string Say(LocaleTextContext words, params object[] parameters) => LocaleUtilities.Localize(new LocaleTextContext(words) { TextParameters = parameters }, true, true);

    public static string NameOfTarget(ArmadaAttack armada) => armada.Target?.Type == ArmadaTargetType.AllianceStation ? armada.TargetAllianceProfile?.Name ?? "" : NameOf(armada.TargetUserProfile);

    /// <summary>Names a player, or the kind of a hostile.</summary>
    public static string NameOf(UserProfile? profile) => profile is { IsPlayer: true }
        ? profile.Name ?? "" : LocaleUtilities.Localize(new LocaleTextContext("marauder_name_only_{0}", "navigation") { IdentifierParameters = [profile?.LocaId ?? 0] }, false, false);

    static string LinkTo(ArmadaAttack armada, Bookmark? bookmark) =>
        BookmarkUtils.ConvertLocationToMarkupText(PlaceOf(armada), BookmarksManager.Instance.GetDefaultBookmarkName(bookmark ?? Instance.GetArmadaBookmark(armada)));

    static Location PlaceOf(ArmadaAttack armada) => new(armada.NodeAddress, armada.GalaxyPosition, armada.SystemPosition, NodeDepth.SolarSystem, armada.Id);
}
