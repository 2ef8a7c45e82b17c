/// <summary>Marks what holds a term, or several: the content check tells of one that nobody has written.</summary>
public sealed class TermAttribute : NamesAttribute
{
    public override void Check(string name, Place written)
    {
        if (!LocaliseUtil.HasTerm(name))
            written.Unknown("term", name, LocaliseUtil.WrittenTerms);
    }
}
