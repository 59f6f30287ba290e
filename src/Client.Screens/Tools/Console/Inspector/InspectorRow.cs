/*
 * Draws one line of a list or tree and passes presses and copies on to the panel that provides it.
 * It only reads the line, so a changed fold shows once SetWidgetData runs again.
 */
namespace Vantro.Client.Tools;

public sealed class InspectorRow : Widget<InspectorLine>
{
    const float Step = 22;

    [Stored] RectTransform _words;
    [Stored] Label _text;
    [Stored] Label _detail;
    [Stored] SceneObject _folded;
    [Stored] SceneObject _unfolded;
    [Stored] SceneObject _chosen;

    IInspectorLines Panel => (IInspectorLines)m_provider!;

    public void Choose() => Panel.Press(m_context);

    public void Copy() => Panel.Copy(m_context);

    protected override void SetWidgetData()
    {
        // Depth 3 moves the words by 3 * 22 = 66.
        _words.OffsetMin = _words.OffsetMin with { X = m_context.Depth * Step };
        _text.Text = m_context.Text;
        _detail.Text = m_context.Detail;
        // A leaf shows neither sign.
        _folded.SetActive(!m_context.IsLeaf && !m_context.IsOpen);
        _unfolded.SetActive(!m_context.IsLeaf && m_context.IsOpen);
        _chosen.SetActive(m_context.IsChosen);
    }
}
