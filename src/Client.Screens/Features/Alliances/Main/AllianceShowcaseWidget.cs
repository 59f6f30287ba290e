using System.Linq;

namespace Vantro.Orvex.Alliances;

/// <summary>A card with one panel for each thing that it can show.</summary>
public class AllianceShowcaseWidget : Widget<AllianceShowcaseContext>, IDataContextProvider
{
    /// <summary>The panels stand in the order of <see cref="AllianceShowcaseContext.ShowcasePanel"/>. Some may be missing.</summary>
    [Stored] SceneObject[] _panels = [];

    protected override void OnDidBindContext()
    {
        for (var i = 0; i < _panels.Length; i++)
        {
            if (_panels[i] != null)
                _panels[i].SetActive(i == (int)m_context.PanelIndex);
        }

        if (m_context.PanelContext is { } context && ReceiverOf(m_context) is { } receiver)
        {
            receiver.BindDataContext(this, context);
            receiver.RefreshAppearance();
        }
    }

    protected override void OnAboutToReleaseContext() => ReceiverOf(m_context)?.ReleaseDataContext();

    Widget? ReceiverOf(AllianceShowcaseContext context) =>
        _panels.ElementAtOrDefault((int)context.PanelIndex) is var panel && panel != null ? panel.GetComponent<Widget>() : null;
}
