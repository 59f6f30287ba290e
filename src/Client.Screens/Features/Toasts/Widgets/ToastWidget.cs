using System;
using System.Linq;

namespace Vantro.Orvex.HUD;

/// <summary>Writes one kind of news on the banner, which all kinds share.</summary>
public abstract class ToastWidget : Widget<Toast>
{
    [Stored] protected TextLocalizer _title;
    [Stored] protected TextLocalizer _detail;
    [Stored] ImageSelector _icon;

    /// <summary>The picture that covers the icon.</summary>
    [Stored] ImageSelector _picture;
    [Stored] Graphic[] _coloured = [];

    /// <summary>The shine that passes over good news.</summary>
    [Stored] SceneObject _shine;
    [Stored] protected ToastLocaleSettings _localeSettings;

    // Colours of good, bad and all other news.
    [Stored] Color _good = Color.White;
    [Stored] Color _bad = Color.White;
    [Stored] Color _neutral = Color.White;

    public abstract bool Shows(ToastState state);

    /// <summary>For which something else is seen first.</summary>
    public virtual float SecondsBeforeWords => 0;

    /// <param name="detail">Null leaves only the title.</param>
    /// <param name="picture">Of what has a look of its own.</param>
    protected void Show(LocaleTextContext title, LocaleTextContext? detail, string icon, string picture = "")
    {
        _title.SetContext(AsWritten(title));
        _detail.SceneObject.SetActive(detail != null);
        _detail.SetContext(detail == null ? null : AsWritten(detail));
        _icon.Identifier = icon == "" ? _localeSettings.DefaultIconId : icon;
        _picture.SetShown(picture != "");
        _picture.Identifier = picture;
        var colour = m_context.ShowEvent switch
        {
            GameEvents.TOASTS_SHOW_POSITIVE or GameEvents.TOASTS_SHOW_VICTORY => _good,
            GameEvents.TOASTS_SHOW_NEGATIVE or GameEvents.TOASTS_SHOW_DEFEAT => _bad,
            _ => _neutral
        };
        _shine.SetActive(colour == _good);
        foreach (var graphic in _coloured)
            graphic.Color = colour with { A = graphic.Color.A };
    }

    /// <summary>Players and what they say may be called "2500"; amounts come as numbers.</summary>
    static LocaleTextContext AsWritten(LocaleTextContext text) => text.TextParameters?.Any(static parameter => parameter is string) != true
        ? text
        : new LocaleTextContext(text) { TextParameters = Array.ConvertAll(text.TextParameters, static parameter => parameter is string words ? new Verbatim(words) : parameter) };
}
