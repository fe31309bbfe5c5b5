namespace KEL;

/// <summary>Closes a living figure's eyes for a moment, every few seconds. One that stands still has them open.</summary>
public sealed class Blinking : SceneComponent
{
    private const float Closing = 0.07f, Opening = 0.13f, Least = 2.5f, Most = 6;

    private readonly List<(SkinnedRenderer Part, int Shape)> lids = [];
    private float next, closed;

    protected override void Started() => Rest();

    protected override void LateFrame()
    {
        if (Object.Get<Animator>() is not { Enabled: true, Speed: > 0 })
        {
            Close(0);
            return;
        }
        next -= FrameClock.Delta;
        if (next > 0)
            return;
        // A face that has its eyes closed anyway keeps them so.
        if (lids.Count == 0 && !Find())
        {
            Rest();
            return;
        }
        var time = -next;
        Close(time < Closing ? time / Closing : 1 - (time - Closing) / Opening);
        if (time >= Closing + Opening)
            Rest();
    }

    protected override void Disabling() => Close(0);

    private bool Find()
    {
        foreach (var part in Object.Below<SkinnedRenderer>())
        {
            if (part.Object.Parent?.Name is "Irises" or "Lids" && part.Shape("Closed") is >= 0 and var shape)
                lids.Add((part, shape));
        }

        if (lids.TrueForAll(lid => lid.Part.Weights[lid.Shape] == 0))
            return lids.Count > 0;
        lids.Clear();
        return false;
    }

    private void Close(float much)
    {
        much = Math.Clamp(much, 0, 1) * 100;
        foreach (var (part, shape) in lids)
        {
            // Another mood has come in between: the eyes are its own.
            if (part.Weights[shape] == closed)
                part.Weights[shape] = much;
        }

        closed = much;
        if (much == 0)
            lids.Clear();
    }

    private void Rest()
    {
        Close(0);
        // How long somebody is looked at costs the career no chance.
        next = float.Lerp(Least, Most, Random.Shared.NextSingle());
    }
}
