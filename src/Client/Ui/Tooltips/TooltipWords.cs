namespace Vantro.Client.UI;

/// <summary>Says what a tooltip would say without being asked.</summary>
public class TooltipWords : Behaviour
{
    [Stored] TooltipTrigger _tooltip;
    [Stored] TextLocalizer _words;

    LocaleTextContext? _shown;

    protected override void OnUpdate()
    {
        if (ReferenceEquals(_shown, _tooltip.Description))
            return;

        _shown = _tooltip.Description;
        _words.SetContext(_shown);
    }
}
