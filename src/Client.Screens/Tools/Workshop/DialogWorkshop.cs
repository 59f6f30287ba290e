using System;
using System.Collections;
using System.Collections.Generic;

namespace Vantro.Client.Tools;

/// <summary>Opens the game's dialogs with data that a developer can change meanwhile.</summary>
public sealed class DialogWorkshop : Behaviour
{
    const int SendCategory = 1;

    /// <summary>Keeps one button busy for good.</summary>
    const int WorkingCategory = 2;
    const float WorkSeconds = 1.6f;

    [Stored] GenericButtonWidget sendFleet;
    [Stored] List<MessageBoxContext> boxes = [];

    [Stored] LocaleTextContext title = new();
    [Stored] LocaleTextContext words = new();
    [Stored] SlideShowDialogContext slides;
    [Stored] GenericLoadAndShowUI slideShow;
    [Stored] GenericLoadAndShowUI filmScreen;
    [Stored] AssetBundleResource film = new();

    static VideoPlayerManager Videos => Hub.VideoPlayerManager;

    protected override void OnCreated()
    {
        // The slide show is a section, and leads back to the one before it.
        Hub.SectionManager.HarshReset(SectionID.DebugEmpty);
    }

    protected override void OnStarted()
    {
        sendFleet.SemaphoreButtonListener.SetSemaphoreIdentifiers(SendCategory, 1);
        sendFleet.SubscribeToOnClick(Send);
        SemaphoreManager.RaiseSemaphore(WorkingCategory, 0, int.MaxValue);
    }

    public void SetTitle(string text)
    {
        title.Identifier = text;
        boxes.ForEach(box => box.TitleContext.Identifier = text);
    }

    public void SetWords(string text)
    {
        words.Identifier = text;
        boxes.ForEach(box => box.DescriptionContext.Identifier = text);
    }

    public void ShowBox(int number) => MessageBox.Show(boxes[number]);

    public void ShowInfo() => Open("Popups/InfoBox", new GenericInfoPopupContext { Title = title, Narrative = words });

    public void ShowLinks()
    {
        var info = new HyperlinkedInfoPopupContext { Title = title, Narrative = new LocaleTextContext($"{words.Identifier} <link=\"more\"><color=ice>More</color></link>", "") };
        info.LinkClickedEvent += _ => ShowNews();
        Open("Popups/HyperLinkedInfoPopupViewController", info);
    }

    /// <summary>Where the pointer is, so that each corner can be tried.</summary>
    public void ShowTooltip() => Open("Tooltips/TooltipViewController", new TooltipContext(Mouse.Position, title, words));

    public void ShowNews()
    {
        var news = new TransientBoxContext();
        news.Message.Message = title;
        Open("Dialogs/TransientBoxViewController", news);
    }

    public void ShowSlides() => Load(slideShow.Resource, () => SectionID.SlideShowDialog.Enter(slides));

    /// <summary>Shows a film, which can be skipped. The music rests as long as it lasts.</summary>
    public void ShowFilm() => Load(film, () => Load(filmScreen.Resource, () =>
    {
        filmScreen.LoadAndShowWithContext(new VideoContext());
        SimpleVideoPlayerStaticEvents.OnVideoPreparedEvent += PlayFilm;
        SimpleVideoPlayerStaticEvents.OnVideoFinishedEvent += EndFilm;
        VideoHUDStaticEvents.OnSkippedVideoEvent += EndFilm;
        Videos.VideoPlayer.LoadVideo((VideoClip)film.LoadedResource!);
    }));

    void PlayFilm() => Videos.VideoPlayer.Play();

    void EndFilm()
    {
        SimpleVideoPlayerStaticEvents.OnVideoPreparedEvent -= PlayFilm;
        SimpleVideoPlayerStaticEvents.OnVideoFinishedEvent -= EndFilm;
        VideoHUDStaticEvents.OnSkippedVideoEvent -= EndFilm;
        Videos.VideoPlayer.Stop();
        filmScreen.Hide();
    }

    void Open(string screen, object context)
    {
        var resource = AssetBundleResource.GenerateAssetBundleResource("screens/Ui/" + screen);
        Load(resource, () => ScreenManager.Show(resource, context, UIPriority.Dialog, UIFrame.Main));
    }

    /// <summary>Loads it from the package, without a server.</summary>
    void Load(AssetBundleResource resource, Action show)
    {
        StartRoutine(LoadAndShow());

        IEnumerator LoadAndShow()
        {
            yield return WaitForLoadedResource.LoadAndWait(resource, SceneObject, bootStrapLoad: true);
            show();
        }
    }

    /// <summary>What a request looks like: one click, and the button is busy until the answer comes.</summary>
    void Send()
    {
        SemaphoreManager.RaiseSemaphore(SendCategory, 1);
        StartRoutine(Answer());

        static IEnumerator<object> Answer()
        {
            yield return WorkSeconds;
            SemaphoreManager.ClearSemaphore(SendCategory, SemaphoreManager.Reason.Success);
        }
    }
}
