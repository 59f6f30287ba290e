using System;

namespace Vantro.Client.UI;

/// <summary>One of the buttons that open in a ring. It only carries what it is for; the ring's owner does it.</summary>
public class RadialButton : Behaviour
{
    const string IconPath = "RadialSprites/";

    public Action<RadialButton>? onClick;

    [Stored] Image buttonImage;

    RadialButtonParameters? parameters;

    public RadialButtonParameters? Parameters
    {
        get => parameters;
        set
        {
            parameters = value;
            if (value != null)
                ShowIcon(IconPath + value.IconName);
        }
    }

    /// <summary>Bound to the click of the button beside it.</summary>
    public void UIButtonClicked() => onClick?.Invoke(this);

    void ShowIcon(string path)
    {
        if (PackagedResources.Load<Sprite>(path) is not { } icon)
            Debug.LogError("Unable to load:: " + path);
        else
            buttonImage.Sprite = icon;
    }
}
