namespace Vantro.Client.UI;

/// <summary>The title of any screen whose context has one.</summary>
public class TitleViewController : ViewController<ITitle>
{
    [Stored] TextLocalizer _title;
    [Stored] TextLocalizer _narrative;

    protected override void OnDidBindCanvasContext()
    {
        Show(_title, m_context.Title);
        Show(_narrative, m_context.Narrative);
    }

    /// <summary>Without a text the label stays as it is.</summary>
    internal static void Show(TextLocalizer? label, LocaleTextContext? text)
    {
        if (label == null || text == null)
            return;

        label.SceneObject.SetActive(true);
        label.Enabled = true;
        label.SetContext(text);
    }
}
