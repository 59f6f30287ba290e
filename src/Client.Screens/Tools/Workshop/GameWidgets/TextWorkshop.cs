namespace Vantro.Client.Tools;

/// <summary>Texts that fit their place together, and one that becomes a picture.</summary>
public sealed class TextWorkshop : Behaviour
{
    static readonly string[] Words = ["SHIELDS", "SHIELD GENERATORS OF THE STATION"];

    [Stored] TextLocalizer changing;
    [Stored] Label original;
    [Stored] RawImage copy;

    bool _isLong;

    protected override void OnStarted() => StartRoutine(TextToTexture.WriteText(original, 480, 8, (picture, _) => copy.Texture = picture));

    public void ChangeLength()
    {
        _isLong = !_isLong;
        changing.SetContext(new LocaleTextContext(Words[_isLong ? 1 : 0], ""));
    }
}
