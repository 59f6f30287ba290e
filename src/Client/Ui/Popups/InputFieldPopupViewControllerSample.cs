namespace Vantro.Client.UI;

public sealed class InputFieldPopupViewControllerSample : ScreenSample
{
    public override object Make() => new InputFieldPopupViewControllerContext
    {
        TitleLocaleContext = new LocaleTextContext("Name your fleet", ""), InputText = "Lark", PlaceHolderText = "A name", CharacterMinimum = 3, CharacterLimit = 12,
    };
}
