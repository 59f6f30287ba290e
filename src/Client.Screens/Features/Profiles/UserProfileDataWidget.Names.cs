namespace Vantro.Client.UI;

/// <summary>What each kind of participant is called.</summary>
public partial class UserProfileDataWidget
{
    protected override void SetWidgetData()
    {
        var isNpc = m_context.ProfileType == UserProfileDataType.Npc;
        if (_editButton != null)
            _editButton.SceneObject.SetActive(m_context.IsLocalPlayer);
        if (_openProfileButton != null)
            _openProfileButton.Enabled = m_context.IsPlayer;
        EnableAdditionalObjects(_additionalNpcObjects, isNpc);

        if (isNpc)
            ShowNpc();
        else if (m_context.IsNamedAsMarauder)
            ShowMarauder();
        else if (m_context.IsPlayer)
            ShowPlayer();

        ShowAlliance();
        (_portrait.FrameItem, _portrait.AvatarItem) = (m_context.FrameItem, m_context.AvatarItem);
        _frameAndAvatarWidget.Present(this, _portrait);
        if (_premiumCurrencyWidget != null)
            _premiumCurrencyWidget.RefreshAppearance();
        _animator.SetParameter(_isPlayer, m_context.IsPlayer);
    }

    static void EnableAdditionalObjects(SceneObject?[] objects, bool enable)
    {
        foreach (var part in objects)
        {
            if (part != null)
                part.SetActive(enable);
        }
    }

    void ShowNpc()
    {
        var title = new LocaleTextContext(_titleTemplate) { IdentifierParameters = [m_context.LocaId] };
        if (_npcName != null)
            _npcName.ForceLocalizeParams = true;
        if (_npcNameAndLevel != null)
            _npcNameAndLevel.ForceLocalizeParams = true;
        Show(_npcName, title);
        Show(_npcNameAndLevel, title, m_context.Level);
        ShowLevel();
    }

    void ShowMarauder()
    {
        if (_marauderName != null)
            _marauderName.SetIdentifierParams(m_context.LocaId);
        if (_marauderNameAndLevel != null)
            _marauderNameAndLevel.SetIdentifierParams(m_context.LocaId);
        Show(_marauderNameAndLevel, m_context.Level);
        ShowLevel();
    }

    void ShowPlayer()
    {
        Show(_playerNameInfo, m_context.Name);
        Show(_playerNameAndLevel, m_context.Name, m_context.Level);
        if (_profileImage != null)
            _profileImage.SetIdentifierParams(m_context.AvatarId);
        ShowLevel();
        if (_levelProgress != null && _specService.Service is { } specs)
        {
            _levelProgress.BindDataContext(this, m_context.GetLevelProgress(specs.GetUserXpSpec(m_context.Level), specs.GetUserXpSpec(m_context.Level + 1)));
            _levelProgress.RefreshAppearance();
        }

        Show(_militaryMight, m_context.MilitaryMight);
    }

    void ShowLevel()
    {
        Show(_levelText, m_context.Level);
        Show(_levelAndPrefixText, m_context.Level);
    }

    void ShowAlliance()
    {
        var alliance = m_context.HasAlliance ? m_context.Alliance : null;
        _animator.SetParameter(_hasAlliance, m_context.HasAlliance);
        if (_playerAllianceName != null)
        {
            _playerAllianceName.Enabled = m_context.HasAlliance;
            _playerAllianceName.Text = alliance?.Name ?? "";
        }

        if (_playerAllianceTag != null)
        {
            _playerAllianceTag.SceneObject.SetActive(m_context.HasAlliance);
            _playerAllianceTag.Enabled = m_context.HasAlliance;
            _playerAllianceTag.SetTextParameters(alliance?.Tag ?? "");
        }

        if (_playerNameAndAllianceTag == null)
            return;
        var showsTag = m_context.HasAlliance && !m_context.ShouldIgnoreTag;
        _playerNameAndAllianceTag.SetContext(showsTag ? _playerNameAndAllianceTagContext : _playerNameContext);
        _playerNameAndAllianceTag.SetTextParameters(showsTag ? [m_context.Tag, m_context.Name] : [m_context.Name]);
    }

    static void Show(TextLocalizer? label, params object[] values)
    {
        if (label != null)
            label.SetTextParameters(values);
    }
}
