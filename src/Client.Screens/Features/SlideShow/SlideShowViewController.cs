using System;
using System.Numerics;

namespace Vantro.Orvex.SlideShow;

/// <summary>One picture at a time, over the whole window; a click anywhere leads to the next, and from the last one into the game.</summary>
public class SlideShowViewController : ViewController<SlideShowContext>
{
    /// <summary>Seconds from one update to the next.</summary>
    const float UpdateInterval = 0.5f;

    static readonly int StartFading = NameHash.Of("StartFading");
    static readonly int RefreshText = NameHash.Of("RefreshText");
    static readonly int TapToContinue = NameHash.Of("TapToContinue");

    [Stored] Image _image;
    [Stored] TextLocalizer _textLocalizer;
    [Stored] SemaphoreButtonListener _nextSlideButton;
    [Stored] Animator _animator;

    int _currentSlideIndex;
    float _timeSinceLastUpdate;

    bool IsLast => _currentSlideIndex >= m_context.Slides.Count - 1;
    bool CanFinish => m_context.CanFinishActions.TrueForAll(static isDone => isDone());

    protected override void OnDidBindCanvasContext()
    {
        Hear(_nextSlideButton.onClick, NextSlide);
        _animator.SetBool(TapToContinue, true);
        ShowCurrentSlide();
    }

    protected override void OnAboutToReleaseCanvasContext()
    {
        // Without a picture it would be white while the screen fades.
        (_image.OverrideSprite, _image.Enabled) = (null, false);
        _currentSlideIndex = 0;
    }

    protected override void OnUpdate()
    {
        FillWindow();
        if (m_context is null || m_context.CanFinishActions.Count == 0 || !IsLast || (_timeSinceLastUpdate += Clock.UnscaledDelta) < UpdateInterval)
            return;

        _timeSinceLastUpdate = 0;
        _animator.SetBool(TapToContinue, CanFinish);
    }

    void NextSlide()
    {
        if (IsLast && !CanFinish)
            return;

        Hub.AnalyticsSystem.PostTutorialEvent(AnalyticsTarget.Halvane, "Login Stage", (int)Clock.SinceSceneLoaded, false, "initial", $"Slide {_currentSlideIndex + 1} Click");
        if (IsLast)
        {
            BulkDownloadHelper.ChangeToNextSection();
            return;
        }

        _currentSlideIndex++;
        ShowCurrentSlide();
        _animator.SetTrigger(RefreshText);
    }

    void ShowCurrentSlide()
    {
        var slide = m_context.Slides[_currentSlideIndex];
        _image.OverrideSprite = slide.ImageReference;
        _image.Enabled = slide.ImageReference != null;
        _textLocalizer.SetContext(slide.Text);
        FillWindow();
        _animator.SetTrigger(StartFading);
    }

    /// <summary>Whatever the window's shape, the picture leaves no edge free and isn't stretched.</summary>
    void FillWindow()
    {
        var sprite = _image.ShownSprite;
        if (sprite == null)
            return;

        var (picture, room) = ((RectTransform)_image.Transform, ((RectTransform)_image.Transform.Parent!).Rect.Size);
        var size = new Vector2(sprite.Rect.Width, sprite.Rect.Height);
        picture.SizeDelta = size * Math.Max(room.X / size.X, room.Y / size.Y);
    }
}
