/*
 * Gives each UTF-16 unit of one paragraph its embedding level, in stages that hand their results
 * on in shared buffers. Resolve looks up the classes, pairs the isolates, derives levels from the
 * embedding controls, and then splits the text into sequences of one level, in which numbers,
 * brackets and neutral characters take a direction. The order is fixed, because each stage
 * rewrites the working classes that the next one reads, while the classes as looked up stay beside
 * them. The buffers belong to the instance and are refilled by a call, so one instance serves one
 * call at a time.
 */
using System;
using System.Collections.Generic;
using static Vantro.Engine.Text.BidiClass;

namespace Vantro.Engine.Text;

/// <summary>
/// Finds the embedding level of each character of a paragraph: even levels read from left to right, odd ones from right to left.
/// The rule names in the comments are those of Unicode's bidirectional algorithm (UAX #9).
/// </summary>
internal sealed class BidiAlgorithm
{
    private const int MaxDepth = 125;
    /// <summary>
    /// One more open bracket than this, and the sequence gets no pairs at all.
    /// </summary>
    private const int MaxOpenBrackets = 63;

    /// <summary>
    /// Each entry is at least one level above the one below it, so levels 0 to 125 take at most 126
    /// of the 127 places and a push needs no check of the bounds.
    /// </summary>
    private readonly (byte Level, BidiClass Override, bool Isolate)[] stack = new (byte, BidiClass, bool)[MaxDepth + 2];
    private readonly (int Closing, int Position)[] openBrackets = new (int, int)[MaxOpenBrackets];
    private readonly List<(int Open, int Close)> bracketPairs = [];
    /// <summary>
    /// Classes as looked up, with BN for the low half of a surrogate pair; later stages still ask
    /// here what a character was.
    /// </summary>
    private BidiClass[] original = [];
    /// <summary>
    /// Working copy, which overrides and the W and N rules rewrite until the characters that X9
    /// keeps are all L, R, EN or AN.
    /// </summary>
    private BidiClass[] classes = [];
    private byte[] embeddings = [];
    /// <summary>
    /// For the start of an isolate the place of its PDI, and for a PDI the place of that start.
    /// </summary>
    private int[] matches = [];
    /// <summary>
    /// Places in the text of the characters that X9 keeps; they ascend, which the binary search
    /// relies on.
    /// </summary>
    private int[] keptPlaces = [];
    private int[] runEnds = [];
    private int[] sequencePlaces = [];

    /// <summary>Fills <paramref name="levels"/>, one for each UTF-16 unit, and answers the paragraph's own level.</summary>
    /// <param name="text">One paragraph: a separator may only be its last character.</param>
    public byte Resolve(ReadOnlySpan<char> text, TextDirection direction, Span<byte> levels)
    {
        // With only left-to-right letters, European numbers and neutrals, the full rules would
        // give level 0 throughout as well, so such text skips them.
        if (!Classify(text) && direction != TextDirection.RightToLeft)
        {
            levels.Clear();
            return 0;
        }

        // Has to come before FirstStrong, which uses these matches to jump over isolates.
        MatchIsolates(text.Length);
        byte paragraph = direction switch
        {
            TextDirection.LeftToRight => 0,
            TextDirection.RightToLeft => 1,
            _ => (byte)(FirstStrong(0, text.Length) == R ? 1 : 0),
        };
        ResolveExplicit(text.Length, paragraph);
        ResolveSequences(text, paragraph, levels);
        // Removed characters took no part in the sequences. Going upwards hands one level along a
        // row of them, and gives a low surrogate the level of its high one.
        for (var i = 0; i < text.Length; i++)
        {
            if (IsRemoved(original[i]))
            {
                levels[i] = i > 0 ? levels[i - 1] : paragraph;
            }
        }

        // Comes last, because it replaces levels that the steps above have set.
        ResetSeparators(text.Length, paragraph, levels);
        return paragraph;
    }

    /// <summary>Where the white space at the end of a line begins; it takes the paragraph's level (L1).</summary>
    public static int TrailingSpace(ReadOnlySpan<char> text, int start, int end)
    {
        // A line of nothing but white space answers start; "ab" with two spaces behind it, from 0
        // to 4, answers 2.
        while (end > start && IsSpace(CharacterData.Bidi(text[end - 1])))
        {
            end--;
        }

        return end;
    }

    private static bool IsSpace(BidiClass c) => c is WS or S or B or LRI or RLI or FSI or PDI || IsRemoved(c);

    /// <summary>X9: characters that only give orders are left out of all that follows.</summary>
    private static bool IsRemoved(BidiClass c) => c is BN or LRE or LRO or RLE or RLO or PDF;

    private static bool IsIsolate(BidiClass c) => c is LRI or RLI or FSI;

    private static bool IsNeutral(BidiClass c) => c is B or S or WS or ON or PDI || IsIsolate(c);

    private static BidiClass DirectionOf(int level) => (level & 1) == 0 ? L : R;

    /// <summary>Answers whether anything in the text may read from right to left.</summary>
    private bool Classify(ReadOnlySpan<char> text)
    {
        // The arrays grow together, so the length of one speaks for all. Nothing is copied over,
        // since a call writes the entries it reads.
        if (classes.Length < text.Length)
        {
            var size = Math.Max(text.Length, classes.Length * 2);
            original = new BidiClass[size];
            classes = new BidiClass[size];
            embeddings = new byte[size];
            matches = new int[size];
            keptPlaces = new int[size];
            runEnds = new int[size];
            sequencePlaces = new int[size];
        }

        var mixed = false;
        for (var i = 0; i < text.Length; i++)
        {
            BidiClass found;
            // The class of a surrogate pair goes to its high half, and BN keeps the low half out
            // of the rules. A lone surrogate is looked up by itself.
            if (char.IsHighSurrogate(text[i]) && i + 1 < text.Length && char.IsLowSurrogate(text[i + 1]))
            {
                found = CharacterData.Bidi(char.ConvertToUtf32(text[i], text[i + 1]));
                original[i++] = found;
                original[i] = BN;
            }
            else
            {
                found = CharacterData.Bidi(text[i]);
                original[i] = found;
            }

            // LRE, LRO and LRI count too, since they raise the level even where no letter reads
            // from right to left.
            mixed |= found is R or AL or AN or LRE or LRO or RLE or RLO or LRI or RLI or FSI;
        }

        Array.Copy(original, classes, text.Length);
        return mixed;
    }

    /// <summary>BD9: joins the start and the end of each isolate; the length of the text stands for "none".</summary>
    private void MatchIsolates(int length)
    {
        Array.Fill(matches, length, 0, length);
        var open = -1;
        for (var i = 0; i < length; i++)
        {
            if (IsIsolate(original[i]))
            {
                // While an isolate is open, its entry leads to the one around it.
                matches[i] = open;
                open = i;
            }
            else if (original[i] == PDI && open >= 0)
            {
                // The link outwards is read before the match overwrites it, so that the
                // surrounding isolate becomes the innermost open one again.
                var outer = matches[open];
                matches[open] = i;
                matches[i] = open;
                open = outer;
            }
        }
        // Isolates without a PDI still hold their links, and the walk outwards replaces each with
        // the length. The right side is read before anything is assigned, so the next link is not
        // lost.
        while (open >= 0)
        {
            (matches[open], open) = (length, matches[open]);
        }
    }

    /// <summary>P2, P3: the direction of the first letter that stands in no isolate.</summary>
    private BidiClass FirstStrong(int start, int end)
    {
        for (var i = start; i < end; i++)
        {
            if (original[i] == L)
            {
                return L;
            }

            if (original[i] is R or AL)
            {
                return R;
            }

            if (IsIsolate(original[i]))
            {
                // Lands on the PDI, which the loop then steps past; without a PDI the length ends
                // the search.
                i = matches[i];
            }
        }

        return L;
    }

    /// <summary>Follows the rules X1 to X8 of the standard.</summary>
    private void ResolveExplicit(int length, byte paragraph)
    {
        int top = 0, overflowIsolates = 0, overflowEmbeddings = 0, isolates = 0;
        stack[0] = (paragraph, ON, false);
        for (var i = 0; i < length; i++)
        {
            var c = original[i];
            switch (c)
            {
                case RLE or LRE or RLO or LRO or RLI or LRI or FSI:
                    var isolate = IsIsolate(c);
                    // Placed before the push, so that the start of an isolate stays on the level
                    // around it, as its PDI does.
                    Place(i);
                    var rightToLeft = c is RLE or RLO or RLI || c == FSI && FirstStrong(i + 1, matches[i]) == R;
                    // The next higher odd or even level: from 0, right to left gives 1 and left to
                    // right gives 2; from 1 they give 3 and 2.
                    var level = rightToLeft ? (stack[top].Level + 1) | 1 : (stack[top].Level + 2) & ~1;
                    if (level <= MaxDepth && overflowIsolates == 0 && overflowEmbeddings == 0)
                    {
                        stack[++top] = ((byte)level, c switch { RLO => R, LRO => L, _ => ON }, isolate);
                        isolates += isolate ? 1 : 0;
                    }
                    else if (isolate)
                    {
                        overflowIsolates++;
                    }
                    else if (overflowIsolates == 0)
                    {
                        // Counted only outside overflowing isolates, because within one the PDI
                        // ends the embeddings too.
                        overflowEmbeddings++;
                    }

                    break;
                case PDI:
                    if (overflowIsolates > 0)
                    {
                        overflowIsolates--;
                    }
                    else if (isolates > 0)
                    {
                        // The PDI also ends embeddings left open inside its isolate. The count of
                        // open isolates guarantees an isolate's entry on the stack, so the loop
                        // stops there.
                        overflowEmbeddings = 0;
                        while (!stack[top].Isolate)
                        {
                            top--;
                        }

                        top--;
                        isolates--;
                    }

                    Place(i);
                    break;
                case PDF:
                    Place(i);
                    // A PDF reaches no further than the isolate it stands in: an isolate's entry
                    // stays on the stack, and so does the paragraph's at 0.
                    if (overflowIsolates > 0)
                    {
                        break;
                    }

                    if (overflowEmbeddings > 0)
                    {
                        overflowEmbeddings--;
                    }
                    else if (!stack[top].Isolate && top > 0)
                    {
                        top--;
                    }

                    break;
                case B:
                    // The separator takes the paragraph's level whatever is still open, and no
                    // override touches it.
                    embeddings[i] = paragraph;
                    break;
                default:
                    Place(i);
                    break;
            }
        }

        void Place(int i)
        {
            embeddings[i] = stack[top].Level;
            // Only the working class is overridden, so that isolates and marks can still be told
            // by their original one.
            if (stack[top].Override != ON && !IsRemoved(original[i]))
            {
                classes[i] = stack[top].Override;
            }
        }
    }

    /// <summary>X10: joins the runs of one level that an isolate parts, and resolves each such sequence by itself.</summary>
    private void ResolveSequences(ReadOnlySpan<char> text, byte paragraph, Span<byte> levels)
    {
        var kept = 0;
        for (var i = 0; i < text.Length; i++)
        {
            if (!IsRemoved(original[i]))
            {
                keptPlaces[kept++] = i;
            }
        }

        // Where a run ends, counted in kept characters, stands at its first character.
        for (int start = 0, end; start < kept; start = end)
        {
            for (end = start + 1; end < kept && embeddings[keptPlaces[end]] == embeddings[keptPlaces[start]]; end++)
            {
            }

            runEnds[keptPlaces[start]] = end;
        }

        for (var start = 0; start < kept; start = runEnds[keptPlaces[start]])
        {
            var first = keptPlaces[start];
            // A PDI with a partner that begins a run has already been taken in by the sequence
            // holding the start of its isolate.
            if (original[first] == PDI && matches[first] < text.Length)
            {
                continue;
            }

            int before = start > 0 ? embeddings[keptPlaces[start - 1]] : paragraph;
            int count = 0, run = start, last;
            while (true)
            {
                var end = runEnds[keptPlaces[run]];
                for (var k = run; k < end; k++)
                {
                    sequencePlaces[count++] = keptPlaces[k];
                }

                last = sequencePlaces[count - 1];
                run = end;
                if (!IsIsolate(original[last]) || matches[last] == text.Length)
                {
                    break;
                }

                // Jumps over the isolate's content to the run that its PDI begins. The PDI is a
                // kept character behind this run, so the search finds it.
                run = Array.BinarySearch(keptPlaces, end, kept - end, matches[last]);
            }

            // A sequence that ends with an unclosed isolate borders on the paragraph's level and
            // not on the content of that isolate.
            int after = run < kept && !IsIsolate(original[last]) ? embeddings[keptPlaces[run]] : paragraph;
            int level = embeddings[first];
            // The higher level at a border gives its direction: a sequence on level 1 beside text
            // on level 0 has R at that edge.
            ResolveSequence(text, sequencePlaces.AsSpan(0, count), level, DirectionOf(Math.Max(level, before)), DirectionOf(Math.Max(level, after)), levels);
        }
    }

    /// <summary>
    /// Brackets need the numbers settled, and neutrals need the brackets settled, since a bracket
    /// that has a direction is no longer neutral.
    /// </summary>
    private void ResolveSequence(ReadOnlySpan<char> text, ReadOnlySpan<int> sequence, int level, BidiClass before, BidiClass after, Span<byte> levels)
    {
        ResolveWeak(sequence, before);
        ResolveBrackets(text, sequence, DirectionOf(level), before);
        ResolveNeutral(sequence, DirectionOf(level), before, after);
        // On level 0 a right-to-left letter goes to 1 and a number to 2; on level 1 a number or a
        // left-to-right letter goes to 2, and a right-to-left one stays.
        foreach (var i in sequence)
        {
            // I1, I2
            levels[i] = (byte)(level + (classes[i], DirectionOf(level)) switch
            {
                (R, L) or (not R, R) => 1,
                (EN or AN, L) => 2,
                _ => 0,
            });
        }
    }

    /// <summary>W1 to W7: marks, numbers and what stands between and around numbers.</summary>
    private void ResolveWeak(ReadOnlySpan<int> sequence, BidiClass before)
    {
        BidiClass previous = before, strong = before;
        foreach (var i in sequence)
        {
            ref var c = ref classes[i];
            if (c == NSM)
            {
                // A mark goes with the character before it, but next to the edge of an isolate it
                // becomes neutral.
                c = previous is LRI or RLI or FSI or PDI ? ON : previous;
            }

            // Noted before EN may turn to AN: a mark behind such a number becomes EN first and
            // then AN by the same test.
            previous = c;
            if (c is L or R or AL)
            {
                strong = c;
            }
            else if (c == EN && strong == AL)
            {
                c = AN;
            }
        }

        for (var k = 0; k < sequence.Length; k++)
        {
            ref var c = ref classes[sequence[k]];
            if (c == AL)
            {
                // AL gives way to R only in this pass, because the one above needs it to choose
                // between EN and AN.
                c = R;
            }
            else if (c is ES or CS && k > 0 && k + 1 < sequence.Length)
            {
                var left = classes[sequence[k - 1]];
                // The comma in 1,2 becomes EN like its neighbours, and so does the plus in 1+2;
                // between two AN only a CS joins them.
                if (left == classes[sequence[k + 1]] && (left == EN || left == AN && c == CS))
                {
                    c = left;
                }
            }
        }

        for (var k = 0; k < sequence.Length; k++)
        {
            if (classes[sequence[k]] != ET)
            {
                continue;
            }

            // A whole row of signs such as % or $ is judged at once, so a number at either end
            // turns all of them into EN.
            var end = k;
            while (end < sequence.Length && classes[sequence[end]] == ET)
            {
                end++;
            }

            var atNumber = k > 0 && classes[sequence[k - 1]] == EN || end < sequence.Length && classes[sequence[end]] == EN;
            // Leaves k just behind the row, on a character that the outer loop may skip because it
            // is no ET.
            for (; k < end; k++)
            {
                classes[sequence[k]] = atNumber ? EN : ON;
            }
        }

        // Needs a pass of its own after the signs: one that has just become EN turns to L together
        // with its number when the last strong letter was L.
        strong = before;
        foreach (var i in sequence)
        {
            ref var c = ref classes[i];
            if (c is L or R)
            {
                strong = c;
            }
            else if (c is ES or CS)
            {
                c = ON;
            }
            else if (c == EN && strong == L)
            {
                c = L;
            }
        }
    }

    /// <summary>N0: brackets that belong together get one direction.</summary>
    private void ResolveBrackets(ReadOnlySpan<char> text, ReadOnlySpan<int> sequence, BidiClass embedding, BidiClass before)
    {
        if (!FindBrackets(text, sequence))
        {
            return;
        }

        // Outer pairs come first, and a bracket that has got its direction counts as strong for
        // the pairs that follow.
        foreach (var (open, close) in bracketPairs)
        {
            bool opposite = false, same = false;
            for (var k = open + 1; k < close && !same; k++)
            {
                var strong = StrongOf(sequence[k]);
                same = strong == embedding;
                opposite |= strong != ON && !same;
            }

            if (!same && !opposite)
            {
                // With nothing strong inside, the pair stays neutral and is left to
                // ResolveNeutral.
                continue;
            }

            var direction = embedding;
            if (!same)
            {
                // Only the other direction stands inside, so what precedes the pair decides: on
                // level 0, brackets around Hebrew that follow a Latin letter become L.
                direction = before;
                for (var k = open - 1; k >= 0; k--)
                {
                    if (StrongOf(sequence[k]) is var strong and not ON)
                    {
                        direction = strong;
                        break;
                    }
                }
            }

            SetBracket(sequence, open, direction);
            SetBracket(sequence, close, direction);
        }
    }

    /// <summary>BD16: fills the list of pairs, given as places in the sequence, in the order of their opening brackets.</summary>
    private bool FindBrackets(ReadOnlySpan<char> text, ReadOnlySpan<int> sequence)
    {
        bracketPairs.Clear();
        var open = 0;
        for (var k = 0; k < sequence.Length; k++)
        {
            var i = sequence[k];
            // A bracket under an override is no longer ON and therefore pairs with nothing.
            if (classes[i] != ON || CharacterData.PairedBracket(text[i]) is var pair && pair == 0)
            {
                continue;
            }

            if (pair > 0)
            {
                if (open == MaxOpenBrackets)
                {
                    bracketPairs.Clear();
                    return false;
                }

                openBrackets[open++] = (Canonical(pair), k);
                continue;
            }

            for (var o = open - 1; o >= 0; o--)
            {
                if (openBrackets[o].Closing != Canonical(text[i]))
                {
                    continue;
                }

                bracketPairs.Add((openBrackets[o].Position, k));
                // Drops the matched bracket and those opened after it, which stay unpaired: in ([)
                // only the round ones form a pair.
                open = o;
                break;
            }
        }

        // Pairs are found at their closing brackets, so ([]) yields the inner one first.
        bracketPairs.Sort(static (a, b) => a.Open.CompareTo(b.Open));
        return bracketPairs.Count > 0;

        // U+232A and U+3009 are canonically equivalent, so either one closes the other's opening
        // bracket.
        static int Canonical(int closing) => closing == 0x232A ? 0x3009 : closing;
    }

    /// <summary>
    /// Numbers act as R for brackets and neutrals; those that follow a left-to-right letter have
    /// already become L.
    /// </summary>
    private BidiClass StrongOf(int i) => classes[i] switch { L => L, R or EN or AN => R, _ => ON };

    private void SetBracket(ReadOnlySpan<int> sequence, int k, BidiClass direction)
    {
        classes[sequence[k]] = direction;
        // W1 has taken their class from the marks, so the original one tells which of them belong
        // to the bracket.
        while (++k < sequence.Length && original[sequence[k]] == NSM)
        {
            classes[sequence[k]] = direction;
        }
    }

    /// <summary>N1, N2: neutral characters follow what stands on both their sides, or else the level they are on.</summary>
    private void ResolveNeutral(ReadOnlySpan<int> sequence, BidiClass embedding, BidiClass before, BidiClass after)
    {
        for (var k = 0; k < sequence.Length; k++)
        {
            if (!IsNeutral(classes[sequence[k]]))
            {
                continue;
            }

            var end = k;
            while (end < sequence.Length && IsNeutral(classes[sequence[end]]))
            {
                end++;
            }

            // At the ends of the sequence its border directions stand in for a neighbour. A space
            // between a Hebrew letter and a number has R on both sides and becomes R; between L
            // and R it takes the embedding's direction.
            var left = k > 0 ? StrongOf(sequence[k - 1]) : before;
            var right = end < sequence.Length ? StrongOf(sequence[end]) : after;
            for (; k < end; k++)
            {
                classes[sequence[k]] = left == right ? left : embedding;
            }
        }
    }

    /// <summary>L1 for tabs and paragraph ends, with the white space before them.</summary>
    private void ResetSeparators(int length, byte paragraph, Span<byte> levels)
    {
        for (var i = 0; i < length; i++)
        {
            if (original[i] is not (S or B))
            {
                continue;
            }

            // Asks the original classes, because the working ones no longer show white space. The
            // separator itself is set first, then the spaces and removed characters before it.
            for (var k = i; k >= 0 && (k == i || IsSpace(original[k])); k--)
            {
                levels[k] = paragraph;
            }
        }
    }
}
