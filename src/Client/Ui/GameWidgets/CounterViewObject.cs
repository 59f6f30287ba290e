namespace Vantro.Client.UI;

/// <summary>A number, or the sign that there is no end to it.</summary>
public class CounterViewObject : Behaviour
{
    [Stored] TextLocalizer _counterText;
    [Stored] SceneObject _infinityGraphic;
    [Stored] int _infinityValue = -1;

    public void SetData(int count)
    {
        _infinityGraphic.SetActive(count == _infinityValue);
        _counterText.SceneObject.SetActive(count != _infinityValue);
        if (count != _infinityValue)
            _counterText.SetTextParameters(count);
    }
}
