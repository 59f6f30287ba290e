namespace Vantro.Engine;

/// <summary>Instruments and phrases that several pieces of music share.</summary>
public sealed class Songbook : SettingsAsset
{
    [Stored] private SoundPhrase[] phrases = [];
    [Stored] private Instrument[] instruments = [];

    public SoundPhrase[] Phrases { get => phrases; init => phrases = value; }

    public Instrument[] Instruments { get => instruments; init => instruments = value; }
}
