namespace Vantro.Orvex.PlayerProfile;

/// <summary>
/// Who somebody is, in lists and on pages: name, level and portrait, as far as the template has room for them. It is there at once, says that the
/// profile is on its way, and draws anew only what changed.
/// </summary>
public class UserProfileWidget : Widget<IUserProfile>
{
    public static class Elements
    {
        public const int Name = 1;
        public const int Level = 2;
        public const int Avatar = 4;
        public const int Animator = 8;
        public const int Server = 16;
        public const int Everything = 31;
    }

    /// <summary>What stands in the name beside the name. What a player doesn't have is left out.</summary>
    public enum NameStyle
    {
        Default, NameOnly, NameAndLevel, NameWithTag, NameWithDiplomacy, NameWithRivalServer, NameWithTagAndRivalServer, AllInfo
    }

    /// <summary>The colours of a server's number: when the local player is at home, and away.</summary>
    const string RivalColour = "#EC5027";
    const string HomeColour = "#60b2c9";

    const int LevelFlag = UserProfile.DirtyFlagsConsts.LEVEL;
    const int AllianceFlag = UserProfile.DirtyFlagsConsts.ALLIANCE_ID;

    [Stored] PlayerProfileLocaleSettings _localeSettings;
    [Stored] TextLocalizer _name;
    [Stored(Optional = true)] TextLocalizer? _level;

    /// <summary>Names the server where the player is at home.</summary>
    [Stored(Optional = true)] TextLocalizer? _serverName;
    [Stored] NameStyle _nameStyle;
    [Stored(Optional = true)] ImageSelector? _avatar;
    [Stored(Optional = true)] FrameAndAvatarWidget? _profileFrameAndAvatar;
    [Stored(Optional = true)] Animator? _animator;
    [Stored] string _loadingCustomId = "";
    [Stored(Optional = true)] ServerRivalWidget? _serverRivalWidget;

    readonly LocaleTextContext _text = new();
    readonly LocaleTextContext _diplomacySymbol = new("diplomacy_alliance_symbol_{0}", "alliances") { OverrideBaseIdentifier = true, ForceLocalizeParams = true };
    readonly LocaleTextContext _serverNumber = new("server_rival_server_num_short", "server_clash") { OverrideBaseIdentifier = true, ForceLocalizeParams = true };
    readonly FrameAndAvatarContext _avatarContext = new(true, null, null, CosmeticType.Unknown);
    LoadingAnimatorBlackboard _loading;
    int _dirtyElements = Elements.Everything;

    /// <summary>Drawn with the next refresh.</summary>
    public NameStyle Style
    {
        set
        {
            _nameStyle = value;
            _dirtyElements |= Elements.Name;
        }
    }

    UserProfile? Profile => m_context as UserProfile;

    protected override void OnCreated()
    {
        if (_animator != null)
            _loading = new LoadingAnimatorBlackboard(_animator, _loadingCustomId);
    }

    protected override void OnDidBindContext()
    {
        _dirtyElements = Elements.Everything;
        if (_profileFrameAndAvatar != null)
            _profileFrameAndAvatar.BindDataContext(DataProvider, _avatarContext);
        if (_serverRivalWidget != null)
            _serverRivalWidget.BindDataContext(DataProvider, Profile!);
        if (_animator != null)
            _loading.Rebind(_animator, true);
    }

    protected override void OnAboutToReleaseContext()
    {
        _dirtyElements = Elements.Everything;
        _profileFrameAndAvatar.Drop();
        _serverRivalWidget.Drop();
    }

    protected override void HandleReactiveInt(int dirtyFlags)
    {
        if ((dirtyFlags & UserProfile.DirtyFlagsConsts.USER_ID) != 0)
            _dirtyElements = Elements.Everything;
        if ((dirtyFlags & UserProfile.DirtyFlagsConsts.FETCH_STATUS) != 0)
            _dirtyElements |= Elements.Name | Elements.Animator | Elements.Server;
        if ((dirtyFlags & (UserProfile.DirtyFlagsConsts.NAME | AllianceFlag)) != 0)
            _dirtyElements |= Elements.Name;
        if ((dirtyFlags & LevelFlag) != 0)
            _dirtyElements |= Elements.Level | Elements.Name;
        if ((dirtyFlags & UserProfile.DirtyFlagsConsts.AVATAR) != 0)
            _dirtyElements |= Elements.Avatar;
        if (_dirtyElements != 0)
            RefreshAppearance();
    }

    protected override void SetWidgetData()
    {
        var elements = _dirtyElements;
        _dirtyElements = 0;
        if ((elements & Elements.Animator) != 0 && _animator != null)
            _loading.Status = m_context.FetchStatus.ToLoadingAnimatorStatus();
        if ((elements & Elements.Name) != 0)
            ShowName();
        if ((elements & Elements.Level) != 0)
            ShowLevel();
        if ((elements & Elements.Avatar) != 0)
            ShowAvatar();
        if ((elements & Elements.Server) != 0)
            ShowServer();
    }

    protected override void ClearWidgetData()
    {
        _dirtyElements = 0;
        if (_animator != null)
            _loading.Status = LoadingAnimatorStatus.Unknown;
        Show(_name, _localeSettings.GetNameStyleTemplate(NameStyle.NameOnly), _localeSettings.Unknown);
        Show(_level, _localeSettings.Level, 0);
    }

    /// <summary>Decided for each profile anew: a row of a list shows many.</summary>
    NameStyle GetSuitableNameStyle()
    {
        // One that is asked for anew is known already.
        if (m_context.FetchStatus != DataStatus.Done && string.IsNullOrEmpty(m_context.Tag))
            return NameStyle.NameOnly;

        var style = _nameStyle == NameStyle.Default ? NameStyle.NameWithTag : _nameStyle;
        if (UserProfileManager.Instance.IsUserAtHomeServer(Profile))
        {
            style = style switch
            {
                NameStyle.NameWithTagAndRivalServer => NameStyle.NameWithTag,
                NameStyle.NameWithRivalServer => NameStyle.NameOnly,
                _ => style
            };
        }

        // The alliance is fetched after the profile.
        return m_context.HasAlliance && !string.IsNullOrEmpty(m_context.Tag) ? style : style switch
        {
            NameStyle.NameWithTagAndRivalServer => NameStyle.NameWithRivalServer,
            NameStyle.NameWithTag or NameStyle.NameWithDiplomacy => NameStyle.NameOnly,
            NameStyle.AllInfo => NameStyle.NameAndLevel,
            _ => style
        };
    }

    void ShowName()
    {
        if (m_context.HasHiddenInformation)
            _name.SetContext(_localeSettings.Hidden);
        else if (m_context.ProfileType is UserProfileDataType.Marauder or UserProfileDataType.ChallengeNpc)
            ShowTitle(_localeSettings.MarauderNameContext);
        else if (m_context.ProfileType == UserProfileDataType.Npc)
            ShowTitle(_localeSettings.NpcNameContext);
        else
            UpdatePlayerName();
    }

    void ShowTitle(LocaleTextContext title)
    {
        _text.ValueCopy(title);
        _text.IdentifierParameters = [m_context.IdRefs?.LocaStringId ?? "0"];
        _name.SetContext(_text);
    }

    void UpdatePlayerName()
    {
        var style = GetSuitableNameStyle();
        object name = m_context.FetchStatus switch
        {
            _ when !string.IsNullOrEmpty(m_context.Name) => m_context.Name,
            DataStatus.Loading => _localeSettings.Fetching,
            _ => _localeSettings.Unknown
        };

        // Alliance and server are known only now that the profile has come.
        AllianceProfile? alliance = null;
        var isKnown = m_context.Alliance != null && AllianceManager.Instance.TryGetAllianceDiplomacyStatus(m_context.Alliance.Id, out alliance);
        _diplomacySymbol.IdentifierParameters = [(int)(isKnown ? alliance!.DiplomacyStatus : AllianceDiplomacyStatus.Neutral)];
        _serverNumber.TextParameters = [Profile?.GameworldId ?? 0, LocalPlayer.IsAtHome ? RivalColour : HomeColour];

        _name.ForceLocalizeParams = true;
        Show(_name, _localeSettings.GetNameStyleTemplate(style), style switch
        {
            NameStyle.NameAndLevel => [name, m_context.Level],
            NameStyle.NameWithTag => [m_context.Tag, name, _diplomacySymbol],
            NameStyle.NameWithDiplomacy => [_diplomacySymbol, name],
            NameStyle.NameWithRivalServer => [name, _serverNumber],
            NameStyle.NameWithTagAndRivalServer => [m_context.Tag, name, _diplomacySymbol, _serverNumber],
            NameStyle.AllInfo => [name, m_context.Level, m_context.Tag, _diplomacySymbol, _serverNumber],
            _ => [name]
        });
    }

    /// <summary>Shows the level, which only those have who fly on their own. It comes with the profile.</summary>
    void ShowLevel()
    {
        if (_level == null)
            return;
        _level.SceneObject.SetActive(m_context.Level > 0 && !m_context.HasHiddenInformation && m_context.ProfileType is not (UserProfileDataType.Npc or UserProfileDataType.ChallengeNpc));
        Show(_level, _localeSettings.Level, m_context.Level);
    }

    void ShowAvatar()
    {
        if (_avatar != null)
            _avatar.SetIdentifierParams(m_context.AvatarId);
        (_avatarContext.FrameItem, _avatarContext.AvatarItem) = (m_context.FrameItem, m_context.AvatarItem);
        if (_profileFrameAndAvatar != null)
            _profileFrameAndAvatar.RefreshAppearance();
    }

    void ShowServer()
    {
        if (_serverName != null)
            _serverName.SetIdentifierParams(Profile?.GameworldId ?? 0);
        if (_serverRivalWidget != null)
            _serverRivalWidget.RefreshAppearance();
    }

    void Show(TextLocalizer? label, LocaleTextContext template, params object[] parameters)
    {
        if (label == null)
            return;
        _text.ValueCopy(template, copyParameters: false);
        _text.IdentifierParameters = null;
        _text.TextParameters = parameters;
        label.SetContext(_text);
    }
}
