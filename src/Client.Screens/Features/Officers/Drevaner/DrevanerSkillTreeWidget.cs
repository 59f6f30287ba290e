/*
 * Gives one tree's text and art ids to the localizers and selectors found on this object and
 * beneath it, so no part needs a field of its own. OnCreated gathers them once, ShowTree writes to
 * them, and ClearWidgetData takes the parameters off again.
 */
namespace Vantro.Orvex.Drevaner;

/// <summary>What stands above a tree: all its words, pictures and colours are those of the tree.</summary>
public class DrevanerSkillTreeWidget : Widget<ResearchTreeSpec>
{
    TextLocalizer[] _skillTreeTexts = [];
    ImageSelector[] _skillTreeImages = [];
    ColourSelector[] _skillTreeColors = [];

    protected override void OnCreated()
    {
        // True takes in inactive children, which would otherwise lack their ids when switched on
        // later.
        _skillTreeTexts = [.. GetComponentsInChildren<TextLocalizer>(true)];
        _skillTreeImages = [.. GetComponentsInChildren<ImageSelector>(true)];
        _skillTreeColors = [.. GetComponentsInChildren<ColourSelector>(true)];
        // A tree bound before this point found the arrays still empty, so it is shown again here.
        ShowTree();
    }

    protected override void SetWidgetData()
    {
        base.SetWidgetData();
        ShowTree();
    }

    protected override void ClearWidgetData()
    {
        foreach (var text in _skillTreeTexts)
            text.ClearIdentifierParams();
        foreach (var image in _skillTreeImages)
            image.ClearIdentifierParams();
        foreach (var colour in _skillTreeColors)
            colour.ClearIdentifierParams();
    }

    void ShowTree()
    {
        if (m_context is not { } tree)
            return;
        foreach (var text in _skillTreeTexts)
            text.SetIdentifierParams(tree.IdRefs.LocaId);
        foreach (var image in _skillTreeImages)
            image.SetIdentifierParams(tree.IdRefs.ArtId);
        foreach (var colour in _skillTreeColors)
            colour.SetIdentifierParams(tree.IdRefs.ArtId);
    }
}
