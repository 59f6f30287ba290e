/*
 * Holds a long that code changes in place through the public field.
 */
namespace Vantro.Client.UI;

public class BoxedLong : BoxedNumber<long>
{
    public long LongValue;

    public BoxedLong()
    {
    }

    public BoxedLong(long value) => LongValue = value;

    protected override long Value => LongValue;
}
