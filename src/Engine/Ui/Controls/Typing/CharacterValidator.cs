using System.Text;

namespace Vantro.Engine.Ui;

/// <summary>Answers what enters the text in place of a character, or the zero character for nothing.</summary>
public delegate Rune CharacterValidator(string text, int position, Rune character);
