using System;

namespace Vantro.Orvex.Starbase;

/// <summary>Asks whether the station shall rise to where others may attack it, and shows what would protect it then.</summary>
public class LevelUpWarningViewController : ViewController<MessageBoxContext>, IDataContextProvider
{
    [Stored] TextLocalizer _title;
    [Stored] TextLocalizer _text;
    [Stored] GenericButtonWidget _yes;
    [Stored] GenericButtonWidget _no;

    /// <summary>The modules that protect a station, and who shows them.</summary>
    [Stored] int[] _protectorIds = [];
    [Stored] ModuleInfoWidget[] _protectors = [];

    protected override void AboutToShow()
    {
        _title.SetContext(CanvasContext.TitleContext);
        _text.SetContext(CanvasContext.DescriptionContext);
        for (var i = 0; i < _protectors.Length; i++)
            _protectors[i].Present(this, StarbaseManager.Instance.GetModuleData(_protectorIds[i]));
        OnClick(_yes, Accept);
        OnClick(_no, Refuse);
    }

    protected override void AboutToHide() => Array.ForEach(_protectors, static protector => protector.Drop());

    protected override void OnUpdate()
    {
        if (Keyboard.WentDown(Key.Escape) && canvasController.TargetState == VisibilityState.Visible)
            Refuse();
    }

    void Accept() => Answer(MessageBox.ButtonResult.Yes);

    void Refuse() => Answer(MessageBox.ButtonResult.No);

    void Answer(MessageBox.ButtonResult answer)
    {
        if (CanvasContext != null)
            CanvasContext.OnSelection?.Invoke(answer);
    }
}
