using System.Collections;
using Orvex.AssetBundles.Editor;

namespace Vantro.Client.Tools;

/// <summary>Plays what its buttons name. Pieces of music that come with the content have a button each by themselves.</summary>
public sealed class SoundSheet : Behaviour
{
    [Stored] AssetBundleResource _pieces = new();

    /// <summary>Copied for each piece.</summary>
    [Stored] SceneObject _button;

    public void PlayMusic(string piece) => MusicController.Instance.SwitchTo(piece);

    public void PlayMoment(string piece) => MusicController.PlayMoment(piece);

    public void ShowFilm(bool isShown) => MusicController.Instance.DeviceHasMusicPlaying = isShown;

    /// <summary>Plays what sounds when it happens in the game.</summary>
    public void Happen(string gameEvent) => new HashedGameEvent(gameEvent).Post();

    protected override void OnStarted() => StartRoutine(ListPieces());

    IEnumerator ListPieces()
    {
        yield return WaitForLoadedResource.LoadAndWait(_pieces, SceneObject, bootStrapLoad: true);
        foreach (MusicDefinition piece in ((MusicIndex)_pieces.LoadedResource!).Entries)
        {
            var button = Instantiate(_button, _button.Transform.Parent);
            button.Name = piece.StringKey;
            button.GetComponentInChildren<Label>(includeInactive: true)!.Text = piece.StringKey.ToUpperInvariant();
            button.GetComponent<Button>()!.Clicked.Add(() => PlayMusic(piece.StringKey));
            button.SetActive(true);
        }
    }
}
