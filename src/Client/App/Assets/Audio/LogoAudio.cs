namespace Vantro.Client.Audio;

/// <summary>The sounds of a logo, which its animation calls one after another.</summary>
public class LogoAudio : Behaviour
{
    [Stored] AudioComponent audio1;
    [Stored] AudioComponent audio2;
    [Stored] AudioComponent audio3;
    [Stored] AudioComponent audio4;

    public void PlayAudio1() => audio1.Play();
    public void PlayAudio2() => audio2.Play();
    public void PlayAudio3() => audio3.Play();
    public void PlayAudio4() => audio4.Play();
}
