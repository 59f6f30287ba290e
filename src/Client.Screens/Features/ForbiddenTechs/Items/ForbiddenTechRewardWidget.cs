namespace Vantro.Orvex.ForbiddenTechs;

/// <summary>A tech that the player has just got, or improved.</summary>
public class ForbiddenTechRewardWidget : Widget<ForbiddenTech>
{
    static readonly int IsLocked = NameHash.Of("IsLocked");
    static readonly int JustUnlocked = NameHash.Of("JustUnlocked");
    static readonly int Rarity = NameHash.Of("Rarity");

    [Stored(Optional = true)] Animator? _animator;
    [Stored] TextLocalizer _name;
    [Stored] TextLocalizer _level;
    [Stored] SceneObject _levelContainer;
    [Stored(Optional = true)] ImageSelector? _subtypeIcon;
    [Stored(Optional = true)] ImageSelector? _tokenImage;
    [Stored] BaseListContainer _buffsDotList;
    [Stored(Optional = true)] BaseListContainer? _buffsList;
    [Stored(Optional = true)] ProgressBarWidget? _progressBarWidget;

    ProgressData? _progress;

    protected override void OnDidBindContext()
    {
        _progress = new ProgressData(m_context.ShardCount, m_context.ForbiddenTechSpec?.ShardsToUnlock ?? 0);
        _buffsDotList.ClearAndGenerateContents(null, ForbiddenTechBuffDotContext.GenerateBuffDotListContext(m_context));
        if (_buffsList != null)
        {
            foreach (var colour in _buffsList.GetComponentsInChildren<ColourSelector>(true))
                colour.SetIdentifierParams((m_context.ForbiddenTechSpec?.Rarity ?? 0).ToString().ToLowerInvariant());
            _buffsList.ClearAndGenerateContents(DataProvider, ForbiddenTechBuffRowContext.GenerateBuffListContext(m_context, ForbiddenTechUpgradeType.ForbiddenTechUpgradeNone));
        }

        if (_tokenImage != null && m_context.ForbiddenTechSpec is { } spec)
            _tokenImage.SetIdentifierParams(spec.IdRefs.ArtId);
    }

    protected override void OnAboutToReleaseContext()
    {
        _buffsDotList.ClearContents();
        if (_buffsList != null)
            _buffsList.ClearContents();
        if (_tokenImage != null)
            _tokenImage.ClearIdentifierParams();
        _progress = null;
    }

    protected override void SetWidgetData()
    {
        base.SetWidgetData();
        if (m_context.ForbiddenTechSpec is not { } spec)
            return;

        _name.SetIdentifierParams(spec.IdRefs.LocaId);
        _levelContainer.SetActive(!m_context.IsLocked);
        if (!m_context.IsLocked)
            _level.SetTextParameters(m_context.Level);
        if (_subtypeIcon != null)
            _subtypeIcon.SetIdentifierParams((int)spec.Subtype);
        _animator.SetIntegerSafe(Rarity, (int)spec.Rarity);
        _animator.SetBoolSafe(IsLocked, m_context.JustUnlocked || m_context.IsLocked);
        _animator.SetBoolSafe(JustUnlocked, m_context.JustUnlocked);
        _progressBarWidget.Present(DataProvider, _progress);
    }

    protected override void ClearWidgetData()
    {
        _name.ClearIdentifierParams();
        if (_subtypeIcon != null)
            _subtypeIcon.ClearIdentifierParams();
        _progressBarWidget.Drop();
    }
}
