/*
 * Puts the two ids of an IdRefs into a text and a picture, either of which may be absent. Binding
 * unwraps a context property first, so that SetWidgetData finds a plain IdRefs in m_context. If a
 * caller has given another text template, the name's id goes into that at each refresh, otherwise
 * straight into the text.
 */
namespace Vantro.Client.UI;

/// <summary>The name and the picture that belong to a thing.</summary>
public class IdRefsWidget : Widget<IdRefs>
{
    const string Nothing = "-1";

    [Stored(Optional = true)] TextLocalizer? _text;
    [Stored(Optional = true)] ImageSelector? _image;

    LocaleTextContext? _overrideTextContext;

    public TextLocalizer? Text => _text;

    public override void BindDataContext(IDataContextProvider? provider, object? dataContext) =>
        base.BindDataContext(provider, dataContext is IContextProperty<IdRefs> property ? property.Property : dataContext);

    /// <summary>Another text for the name, which gets it into its id.</summary>
    public void OverrideLocaleContextTemplate(LocaleTextContext? template) => OverrideLocaleContextTemplate(template, null);

    /// <inheritdoc cref="OverrideLocaleContextTemplate(LocaleTextContext)"/>
    public void OverrideLocaleContextTemplate(LocaleTextContext? template, object[]? textParameters)
    {
        // Null changes nothing: an override that was set earlier stays in force.
        if (template == null)
            return;

        // SetWidgetData writes the id into this context, so the widget keeps one of its own
        // instead of writing into the caller's template. The new text shows at the next refresh,
        // not at once.
        _overrideTextContext ??= new LocaleTextContext();
        _overrideTextContext.ValueCopy(template);
        _overrideTextContext.TextParameters = textParameters;
    }

    protected override void SetWidgetData()
    {
        if (_text != null)
        {
            if (_overrideTextContext != null)
            {
                _overrideTextContext.IdentifierParameters = [m_context.LocaStringId];
                _text.SetContext(_overrideTextContext);
            }
            else
            {
                _text.SetIdentifierParams(m_context.LocaStringId);
            }
        }

        if (_image != null)
            _image.SetIdentifierParams(m_context.ArtStringId);
    }

    protected override void ClearWidgetData()
    {
        if (_text != null)
            _text.SetIdentifierParams(Nothing);
        if (_image != null)
            _image.SetIdentifierParams(Nothing);
    }
}
