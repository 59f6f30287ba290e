namespace Vantro.Client.UI;

/// <summary>Somebody who keeps a place stands beside what lies there, and says something about it.</summary>
public sealed class PlaceKeeper : Behaviour
{
    /// <summary>The keeper's number among the people of the game.</summary>
    [Stored] long _person;
    [Stored] AssetPictureComposer _figure;
    [Stored] TextLocalizer _words;

    /// <summary>The keeper's words, whose {0} is what they are about.</summary>
    [Stored] LocaleTextContext _says = null!;

    LocaleTextContext? _said;

    /// <summary>A screen that was hidden has let go of the picture.</summary>
    protected override void OnEnabled()
    {
        _figure.Setup([new BackgroundAssetViewerConfig(-1), new ActorAssetViewerConfig(_person)], null);
        Speak();
    }

    /// <summary>Shows the keeper, before the things are laid out in the room that is left.</summary>
    public void Show(bool isShown, object topic)
    {
        _said = new LocaleTextContext(_says) { IdentifierParameters = [topic] };
        if (SceneObject.ActiveSelf == isShown)
        {
            Speak();
            return;
        }

        SceneObject.SetActive(isShown);
        UiLayout.RebuildNow((RectTransform)Transform.Parent!);
    }

    void Speak() => _words.SetContext(_said ?? _says);
}
