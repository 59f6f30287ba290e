namespace Vantro.Client.UI;

/// <summary>Shows a title and a few words, and tells which link in them was clicked.</summary>
public class HyperLinkedInfoPopupViewController : ViewController<HyperlinkedInfoPopupContext>, IPointerClickHandler
{
    [Stored] TextLocalizer _title;
    [Stored] TextLocalizer _narrative;
    [Stored] Label _narrativeRichText;

    protected override void OnUpdate()
    {
        if (Keyboard.WentDown(Key.Escape))
            canvasController.Hide();
    }

    public void OnPointerClick(PointerEvent e)
    {
        if (CanvasContext != null && _narrativeRichText.LinkAt(e.Position) is { } link)
            m_context.LinkClicked(link);
    }

    protected override void OnDidBindCanvasContext()
    {
        TitleViewController.Show(_title, m_context.Title);
        TitleViewController.Show(_narrative, m_context.Narrative);
    }
}
