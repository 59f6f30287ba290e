using System;

namespace Vantro.Client.UI;

/// <summary>Has other labels say the same as its own.</summary>
public class MultiTextLocalizer : TextLocalizer
{
    [Stored] TextLocalizer[] _targets = [];

    public override bool TruncateDecimals
    {
        set
        {
            ForEachTarget(target => target.TruncateDecimals = value);
            base.TruncateDecimals = value;
        }
    }

    public override int SignificantDecimals
    {
        set
        {
            ForEachTarget(target => target.SignificantDecimals = value);
            base.SignificantDecimals = value;
        }
    }

    public override bool ForceLocalizeParams
    {
        set
        {
            ForEachTarget(target => target.ForceLocalizeParams = value);
            base.ForceLocalizeParams = value;
        }
    }

    public override void SetContext(LocaleTextContext? context)
    {
        ForEachTarget(target => target.SetContext(context));
        base.SetContext(context);
    }

    public override void SetLocalTextParameters(object?[]? args)
    {
        ForEachTarget(target => target.SetLocalTextParameters(args));
        base.SetLocalTextParameters(args);
    }

    public override void ClearTextParameters()
    {
        ForEachTarget(static target => target.ClearTextParameters());
        base.ClearTextParameters();
    }

    public override void Localize()
    {
        ForEachTarget(static target => target.Localize());
        base.Localize();
    }

    void ForEachTarget(Action<TextLocalizer> action)
    {
        foreach (var target in _targets)
            if (target != null)
                action(target);
    }
}
