namespace Vantro.Client.UI;

/// <summary>The name of a control that shows only an icon. The mouse reads it by resting there; a click does what the control does.</summary>
public class Hint : Behaviour
{
    [Stored] LocaleTextContext _words = new();

    public LocaleTextContext Words { get => _words; set => _words = value; }
}
