/*
 * Shows the first line of one error with its count, and hands that error to the ErrorPanel when
 * chosen.
 */
namespace Vantro.Client.Tools;

public sealed class ErrorRow : Widget<LoggedError>
{
    [Stored] Label _text;
    [Stored] Label _count;
    [Stored] SceneObject _chosen;

    public void Choose() => ((ErrorPanel)m_provider!).Choose(m_context);

    protected override void SetWidgetData()
    {
        _text.Text = m_context.Log.Split('\n')[0];
        // A single occurrence shows no number; three show 3×.
        _count.Text = m_context.Count == 1 ? "" : $"{m_context.Count}×";
        _chosen.SetActive(m_context.IsChosen);
    }
}
