namespace Vantro.Engine.Text;

/// <summary>How a character takes part in breaking lines, under Unicode's own names.</summary>
internal enum LineBreakClass : byte
{
    AL, HL, NU, ID, CB,
    BK, CR, LF, NL, SP, ZW, WJ, GL, CM, ZWJ,
    OP, CL, CP, QU, NS, EX, IS, SY, IN,
    BA, BB, B2, HY, PR, PO,
    JL, JV, JT, H2, H3,
    RI, EB, EM,

    /// <summary>Letters of scripts without spaces between words.</summary>
    SA,

    /// <summary>Marks that belong to these scripts.</summary>
    SM,
}
