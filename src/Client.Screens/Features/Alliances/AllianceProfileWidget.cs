namespace Vantro.Client.UI;

/// <summary>What an alliance is called, how large and strong it is, and how the player's own stands to it. Each place shows what it has room for.</summary>
public class AllianceProfileWidget : Widget<AllianceProfile>
{
    /// <summary>Passes on what changed once a frame.</summary>
    [Stored] bool _refreshOnContextChange;
    [Stored(Optional = true)] TextLocalizer? _name;
    [Stored(Optional = true)] TextLocalizer? _nameWithTag;
    [Stored(Optional = true)] TextLocalizer? _tag;
    [Stored(Optional = true)] TextLocalizer? _slogan;
    [Stored(Optional = true)] TextLocalizer? _privacy;
    [Stored(Optional = true)] TextLocalizer? _militaryMight;
    [Stored(Optional = true)] TextLocalizer? _level;
    [Stored(Optional = true)] TextLocalizer? _memberCount;

    /// <summary>Gets a colour, the members, and how many there can be.</summary>
    [Stored(Optional = true)] TextLocalizer? _memberCountWithLimit;

    /// <summary>The colour for a full alliance, and for any other.</summary>
    [Stored] Color[] _memberCountColours = [Color.White, Color.White];
    [Stored] ImageSelector _icon;
    [Stored(Optional = true)] GenericButtonWidget? _allianceProfileButton;
    [Stored(Optional = true)] TextLocalizer? _allianceDiplomacy;

    readonly LocaleTextContext _emptySlogan = new("alliance_slogan_empty", "alliances");
    readonly LocaleTextContext _diplomacySymbolContext = new("diplomacy_alliance_symbol_{0}", "alliances") { OverrideBaseIdentifier = true, ForceLocalizeParams = true };

    protected override void OnLateUpdate()
    {
        if (_refreshOnContextChange)
            m_context?.DirtyFlagsObservable.TriggerReactiveEvent();
    }

    public void ClearTextParameters()
    {
        foreach (var label in new[] { _name, _nameWithTag, _tag, _slogan, _militaryMight, _level, _memberCount, _memberCountWithLimit })
        {
            if (label != null)
                label.ClearTextParameters();
        }
    }

    protected override void OnDidBindContext()
    {
        _diplomacySymbolContext.IdentifierParameters = [(int)m_context.DiplomacyStatus];
        if (_refreshOnContextChange)
            m_context.DirtyFlagsObservable.SetFlag(1);
        OnClick(_allianceProfileButton, OpenProfile);
    }

    protected override void SetWidgetData()
    {
        var texts = AllianceManager.Instance.Texts;
        var unknown = LocaleUtilities.Localize(texts.UnknownContext, false, false);
        var (name, tag) = (m_context.Name == "" ? unknown : m_context.Name, m_context.Tag == "" ? unknown : m_context.Tag);
        Show(_name, name);
        if (_nameWithTag != null)
        {
            var isNameless = m_context.Name == "" && m_context.Tag == "";
            _nameWithTag.SetContext(new LocaleTextContext(isNameless ? texts.NameContext : texts.TagAndNameAndDiplomacyStatusContext)
            {
                TextParameters = isNameless ? [name] : [tag, name, _diplomacySymbolContext]
            });
        }

        Show(_tag, tag);
        if (_slogan != null)
            _slogan.SetContext(string.IsNullOrEmpty(m_context.Slogan) ? _emptySlogan : new LocaleTextContext(texts.NameContext) { TextParameters = [new Verbatim(m_context.Slogan)] });
        if (_privacy != null)
            _privacy.SetIdentifierParams((int)m_context.Privacy);
        Show(_militaryMight, m_context.MilitaryMight);
        Show(_level, m_context.Level);

        var members = m_context.Metadata?.MemberCount ?? 0;
        var limit = m_context.LevelSpec?.MemberCap ?? 0;
        Show(_memberCount, members);
        Show(_memberCountWithLimit, _memberCountColours[members == limit ? 0 : 1].ToHex(), members, limit);
        _icon.SetIdentifierParams(m_context.Emblem);
        if (_allianceDiplomacy != null)
            _allianceDiplomacy.SetContext(_diplomacySymbolContext);
    }

    void OpenProfile()
    {
        if (!TutorialManager.IsBlockingInput)
            AllianceManager.Instance.ShowAllianceProfile(m_context.Id);
    }

    static void Show(TextLocalizer? label, params object[] values)
    {
        if (label != null)
            label.SetTextParameters(values);
    }
}
