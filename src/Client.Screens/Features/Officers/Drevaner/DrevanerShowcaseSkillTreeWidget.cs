/*
 * Shows one skill tree of a patron as a name, an icon, a progress bar and an arrow. Binding sets
 * what follows from the tree's ids, along with the animator's locked flag; SetWidgetData fills the
 * bar and decides on the arrow from the context's flags. Neither step reads what the other has
 * set.
 */
namespace Vantro.Orvex.Drevaner;

/// <summary>How far a patron has got with one of the trees, and whether there is something new to learn.</summary>
public class DrevanerShowcaseSkillTreeWidget : Widget<DrevanerShowcaseSkillTreeContext>
{
    static readonly int s_locked = NameHash.Of("Locked");

    [Stored] Animator _animator;
    [Stored] TextLocalizer _nameTextLocalizer;
    [Stored] SimpleProgressBarWidget _progressBar;
    [Stored(Optional = true)] TooltipTrigger? _tooltip;
    [Stored] ImageSelector _iconImageSelector;
    [Stored(Optional = true)] ColourSelector? _backgroundColourSelector;
    [Stored] Image _arrowImage;

    [Stored] Color _affordable = Color.White;

    /// <summary>The colour of skills that the patron could learn and the player can't pay.</summary>
    [Stored] Color _tooDear = Color.White;

    protected override void OnDidBindContext()
    {
        var (locaId, artId) = (m_context.SkillTree.IdRefs.LocaId, m_context.SkillTree.IdRefs.ArtId);
        _nameTextLocalizer.SetIdentifierParams(locaId);
        if (_tooltip != null)
        {
            // Either text may be missing from the tooltip; those present get the same parameter as
            // the name.
            foreach (var text in new[] { _tooltip.Header, _tooltip.Description })
            {
                if (text != null)
                    text.IdentifierParameters = [locaId];
            }
        }

        _iconImageSelector.SetIdentifierParams(artId);
        if (_backgroundColourSelector != null)
            _backgroundColourSelector.SetIdentifierParams(artId);
        _animator.SetBoolSafe(s_locked, m_context.Locked);
    }

    protected override void SetWidgetData()
    {
        base.SetWidgetData();
        _progressBar.Present(null, m_context);
        // Resources don't decide whether the arrow shows, only its colour: an unlocked tree with
        // its requirements met and too few resources still shows it, in the colour for too dear.
        var isShown = !m_context.Locked && m_context.RequirementsMet;
        _arrowImage.SceneObject.SetActive(isShown);
        if (isShown)
            _arrowImage.Color = m_context.ResourcesMet ? _affordable : _tooDear;
    }
}
