/*
 * Shows one slide at a time and moves through them by buttons or Escape. Next and Previous change
 * the index in the context and trigger its observable, on which Refresh redraws the screen from
 * the context. Binding starts the show, reaching the last slide or closing marks it viewed, and
 * hiding first stores the context and then frees the images.
 */
using System;

namespace Vantro.Client.UI;

/// <summary>Pages through the slides of a slide show.</summary>
public class GenericSlideShowDialogViewController : ViewController<SlideShowDialogContext>
{
    [Stored] TextLocalizer _currentSlideNumberText;
    [Stored] GenericButtonWidget _nextSlideButton;
    [Stored] GenericButtonWidget _previousSlideButton;
    [Stored] GenericButtonWidget _closeButton;
    [Stored] SpriteResourceLoader _spriteResourceLoader;
    [Stored] TextLocalizer _textLocalizer;

    int LastIndex => m_context.SlideCount - 1;

    protected override void OnUpdate()
    {
        if (!Keyboard.WentDown(Key.Escape) || TutorialManager.IsBlockingInput || CanvasContext == null || canvasController.TargetState != VisibilityState.Visible)
            return;
        // Escape steps back slide by slide and closes only from the first, even while the close
        // button is hidden there.
        if (m_context.CurrentSlideIndex > 0)
            Previous();
        else
            Close();
    }

    protected override void OnDidBindCanvasContext()
    {
        Hear(m_context.DirtyFlagsObservable, Refresh);
        Hear(ref m_canvasController.DidHideEvent, OnDidHide);
        // Init sets the started flag and MarkViewed clears it, so Init has to come first. A single
        // slide is already the last one and offers no Next, so it is marked here.
        m_context.Init();
        if (m_context.SlideCount == 1)
            MarkViewed();
        Refresh(0);
    }

    protected override void AboutToShow()
    {
        OnClick(_nextSlideButton, Next);
        OnClick(_previousSlideButton, Previous);
        OnClick(_closeButton, Close);
        if (CanvasContext != null)
            Refresh(0);
    }

    protected override void AboutToHide()
    {
        // GenericSlideShowDialogDirector falls back on this state when the section is entered
        // without trigger arguments.
        if (CanvasContext != null)
            Sections.Storage.SetState(SectionID.SlideShowDialog, m_context);
    }

    void Next()
    {
        // Of 3 slides LastIndex is 2: from 1 it goes to 2 and is marked as viewed, from 2 it stays
        // at 2.
        m_context.CurrentSlideIndex = Math.Min(LastIndex, m_context.CurrentSlideIndex + 1);
        if (m_context.CurrentSlideIndex == LastIndex)
            MarkViewed();
        m_context.DirtyFlagsObservable.TriggerReactiveEvent();
    }

    void Previous()
    {
        m_context.CurrentSlideIndex = Math.Max(0, m_context.CurrentSlideIndex - 1);
        m_context.DirtyFlagsObservable.TriggerReactiveEvent();
    }

    /// <summary>Closes it over a dialogue, too, which goes on afterwards. Whoever doesn't want to read on isn't asked to again.</summary>
    void Close()
    {
        MarkViewed();
        if (m_context.HasNextSection)
            m_context.NextSectionID.Enter();
        else
            SectionManager.GoBack(force: true);
    }

    void Refresh(int flags)
    {
        // Needs at least one slide, as CurrentSlide reads the list by index. At index 0 of 3 only
        // Next is shown, and the number is 1 of 3.
        var index = m_context.CurrentSlideIndex;
        _previousSlideButton.SceneObject.SetActive(index > 0);
        _nextSlideButton.SceneObject.SetActive(index < LastIndex);
        _closeButton.SceneObject.SetActive(index == LastIndex);
        _currentSlideNumberText.SetShown(LastIndex > 0);
        _currentSlideNumberText.SetTextParameters(index + 1, m_context.SlideCount);
        _spriteResourceLoader.Set(m_context.CurrentSlide.SpriteResource, true);
        _textLocalizer.SetContext(m_context.CurrentSlide.Text);
    }

    void MarkViewed()
    {
        m_context.SetViewed(true);
        m_context.SetStarted(false);
    }

    void OnDidHide(IVisibilityHandler screen, object? context)
    {
        // Waits until the screen is hidden, so that the pictures stay while it goes.
        m_context.UnloadImages();
        _spriteResourceLoader.Clear(true);
    }
}
