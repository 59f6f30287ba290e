using System;

namespace Vantro.Orvex.Login.Screens;

/// <summary>The bar of the login. Each part of the way has a range on it, and moves within that.</summary>
public class Loading : Behaviour
{
    const float _fillPerSecond = 5;

    static readonly int ProgressId = NameHash.Of("Progress");

    [Stored] Animator _bar;
    [Stored] TextLocalizer _loginStageText;
    [Stored] TextLocalizer _infoText;
    [Stored] TextLocalizer _buildNumberText;
    [Stored] TextLocalizer _progressText;

    float _gotoProgress;
    float _progress;
    int _shownPercent = -1;

    /// <summary>What the bar shows.</summary>
    public float Progress
    {
        get => _progress;
        private set
        {
            _progress = Math.Clamp(value, 0, 1);
            _bar.SetFloat(ProgressId, _progress);
            var percent = (int)MathF.Round(_progress * 100);
            if (percent != _shownPercent)
                ProgressText = Describe(_shownPercent = percent);
        }
    }

    public TextLocalizer LoginStageText => _loginStageText;
    public TextLocalizer InfoText => _infoText;

    public string BuildNumberText { set => _buildNumberText.OverrideLocalizedText(value); }
    public string ProgressText { set => _progressText.OverrideLocalizedText(value); }

    public float StartProgress { get; set; }
    public float EndProgress { get; set; } = 1;

    /// <summary>Where the bar moves. It is read as a place on the whole bar and set as a share of the current range.</summary>
    public float GotoProgress
    {
        get => _gotoProgress;
        set => _gotoProgress = InRange(StartProgress + (EndProgress - StartProgress) * value);
    }

    public void BumpGotoProgress(float bumpAmount) => _gotoProgress = InRange(_gotoProgress + (EndProgress - StartProgress) * bumpAmount);

    /// <summary>Shows at once where the bar moves.</summary>
    public void Arrive() => Progress = _gotoProgress;

    protected override void OnCreated() => Progress = 0;

    protected override void OnUpdate()
    {
        var step = _fillPerSecond * Clock.Delta;
        if (_progress != _gotoProgress)
            Progress = _progress + Math.Clamp(_gotoProgress - _progress, -step, step);
    }

    /// <summary>Languages differ in the blank before the sign. Until theirs is there, the player sees none.</summary>
    static string Describe(int percent)
    {
        var text = new LocaleTextContext("number_percent", "numbers") { TextParameters = [percent / 100.0] };
        return LanguageManager.Ready && LocaleUtilities.HasTranslation(text) ? Localizer.Localise(text, false, TextLocalizer.TextCase.Default) : "";
    }

    float InRange(float place) => Math.Clamp(place, Math.Min(StartProgress, EndProgress), Math.Max(StartProgress, EndProgress));
}
