namespace Vantro.Client.UI;

/// <summary>Chooses the sign that counts the grade of a thing: stars, but fists for what is won in territories.</summary>
public class GradeSpriteSelector : Behaviour
{
    [Stored] Image _gradeImage;
    [Stored] Sprite _gradeStarSprite;
    [Stored] Sprite _gradeFistSprite;

    public bool IsTerritoryCaptureResource { set => _gradeImage.Sprite = value ? _gradeFistSprite : _gradeStarSprite; }
}
