using System;
using System.Linq;

namespace Vantro.Client.UI;

/// <summary>Hands its context on to widgets that its template names: to all of them, or to the first that takes it.</summary>
public class WidgetRelay : Widget
{
    [Stored] BindingBehaviour _bindingBehaviour;
    [Stored] Widget[] _targets = [];
    [Stored] bool _refreshTargets;

    int _firstBindIndex = -1;

    public override bool IsReactive
    {
        get => _targets.Length > 0 && _targets[0] != null;
        set
        {
            foreach (var target in _targets.Where(static target => target != null))
                target.IsReactive = value;
        }
    }

    public override void BindDataContext(IDataContextProvider? provider, object? dataContext)
    {
        base.BindDataContext(provider, dataContext);
        switch (_bindingBehaviour)
        {
            case BindingBehaviour.BindAll:
                foreach (var target in _targets.Where(static target => target != null))
                    target.BindDataContext(provider, dataContext);
                break;
            case BindingBehaviour.StopOnFirstBind:
                BindFirst(provider, dataContext);
                break;
            case BindingBehaviour.BindSelectedOnly:
                break;
            default:
                throw new ArgumentOutOfRangeException(nameof(_bindingBehaviour), _bindingBehaviour, null);
        }
    }

    public override void ReleaseDataContext()
    {
        switch (_bindingBehaviour)
        {
            case BindingBehaviour.BindAll:
                foreach (var target in _targets.Where(static target => target != null))
                    target.ReleaseDataContext();
                base.ReleaseDataContext();
                break;
            case BindingBehaviour.StopOnFirstBind:
                if (_firstBindIndex < 0 || _firstBindIndex >= _targets.Length)
                    break;
                if (_targets[_firstBindIndex] != null)
                    _targets[_firstBindIndex].ReleaseDataContext();
                base.ReleaseDataContext();
                break;
            case BindingBehaviour.BindSelectedOnly:
                break;
            default:
                throw new ArgumentOutOfRangeException(nameof(_bindingBehaviour), _bindingBehaviour, null);
        }
    }

    public override void RefreshAppearance()
    {
        if (!_refreshTargets)
            return;

        RaiseAboutToRefresh();
        foreach (var target in _targets.Where(static target => target != null))
            target.RefreshAppearance();
        RaiseDidRefresh();
    }

    void BindFirst(IDataContextProvider? provider, object? dataContext)
    {
        for (var i = 0; i < _targets.Length; i++)
        {
            if (_targets[i] == null)
                continue;

            _targets[i].BindDataContext(provider, dataContext);
            if (((IDataContextReceiver)_targets[i]).Context == null)
                continue;

            _firstBindIndex = i;
            return;
        }
    }
}
