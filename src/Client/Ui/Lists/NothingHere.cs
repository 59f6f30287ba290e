using System.Linq;

namespace Vantro.Client.UI;

/// <summary>
/// The sign over the words of a place that has nothing to show. Before the servers have answered nobody knows that there is nothing: so long it turns, and
/// all that stands beside it is out of sight.
/// </summary>
public class NothingHere : Behaviour
{
    /// <summary>Seconds until an answer has reached the lists; events are looked at three times a second.</summary>
    const float Aftermath = 0.4f;

    /// <summary>Seconds after which the player sees that something is on its way.</summary>
    const float ShortWait = 0.4f;

    [Stored] SceneObject _picture;
    [Stored] SceneObject _spinner;

    /// <summary>For what no server has to be asked about.</summary>
    [Stored] bool _isKnown;

    /// <summary>Whose words these are: they are out of sight while it has something. Without it the screen shows and hides them.</summary>
    [Stored(Optional = true)] BaseListContainer? _list;

    bool _isSure;
    float _waited;
    float _rest;

    bool IsEmpty => _list is not { HasContents: true };

    protected override void OnEnabled()
    {
        (_waited, _rest) = (0, 0);
        Show(_isKnown && IsEmpty);
    }

    protected override void OnUpdate()
    {
        if (!IsEmpty)
        {
            if (_isSure || _waited > 0)
                Show(false);
            _waited = 0;
            return;
        }

        if (_isSure)
            return;

        _waited += Clock.UnscaledDelta;
        _rest = Hub.App.IsAsking && !_isKnown ? Aftermath : _rest - Clock.UnscaledDelta;
        if (_rest <= 0)
            Show(true);
        else
            _spinner.SetActive(_waited > ShortWait);
    }

    void Show(bool isSure)
    {
        _isSure = isSure;
        _spinner.SetActive(false);
        if (_isKnown && _list == null)
            return;

        foreach (var part in Transform.Parent!.Children.Where(part => part != Transform).Append(_picture.Transform))
            (part.GetComponent<CanvasGroup>() ?? part.SceneObject.AddComponent<CanvasGroup>()).IsWithheld = !isSure;
    }
}
