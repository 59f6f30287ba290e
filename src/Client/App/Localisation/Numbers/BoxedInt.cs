/*
 * Holds an int that code changes in place through the public field.
 */
namespace Vantro.Client.UI;

public class BoxedInt : BoxedNumber<int>
{
    public int IntValue;

    public BoxedInt()
    {
    }

    public BoxedInt(int value) => IntValue = value;

    protected override int Value => IntValue;
}
