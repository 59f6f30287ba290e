namespace Vantro.Client.UI;

/// <summary>Chooses the sign that counts the grade of a thing: stars, but fists for what is won in territories.</summary>
public class GradeSpriteSelector : Behaviour
{
    [Stored] Image _gradeImage = null!;
    [Stored] Sprite _gradeStarSprite = null!;
    [Stored] Sprite _gradeFistSprite = null!;

    public bool IsTerritoryCaptureResource { set => _gradeImage.Sprite = value ? _gradeFistSprite : _gradeStarSprite; }
}
