using System.Runtime.CompilerServices;

/// <summary>Pictures and particles, which a person writes as text.</summary>
public class SpriteTests
{
    [Fact]
    public void Shapes_lie_over_each_other_or_cut_what_is_there()
    {
        using var content = new TestContent(("pictures/Ring", """
            size: 20
            shapes:
              - { box: [50, 50], size: 100, colour: ff0000 }
              - { disc: [50, 50], size: 60, colour: 00ff0080 }
              - { disc: [50, 50], size: 20, cut: true }
              - { line: [[0, 95], [40, 95]], width: 10, colour: 0000ff }
            """));
        var pixels = Content.Get<Sprite>("pictures/Ring").Painting.Pixels;
        Assert.Equal([255, 0, 0, 255], At(1, 1));
        Assert.Equal([127, 128, 0, 255], At(10, 5));
        Assert.Equal([0, 0, 0, 0], At(10, 10));
        Assert.Equal([0, 0, 255, 255], At(2, 19));
        Assert.Equal([255, 0, 0, 255], At(15, 19));

        byte[] At(int x, int fromBelow) => pixels[(((19 - fromBelow) * 20 + x) * 4)..][..4];
    }

    [Fact]
    public void A_picture_within_another_has_its_own_place_size_and_colour_and_cuts_only_itself()
    {
        using var content = new TestContent(
            ("pictures/Frame", "shapes: [{ box: [50, 50], size: 100 }, { disc: [50, 50], size: 50, cut: true }]"),
            ("pictures/Wall", """
                size: 20
                shapes:
                  - { box: [50, 50], size: 100, colour: ff0000 }
                  - { picture: pictures/Frame, at: [75, 75], size: 50, colour: 0000ff }
                  - { picture: pictures/Fram }
                """));
        var pixels = Content.Get<Sprite>("pictures/Wall").Painting.Pixels;
        Assert.Equal([false, true, false], ((int[])[8, 11, 15]).Select(at => pixels[((19 - at) * 20 + at) * 4 + 2] == 255));
        Assert.Equal(255, pixels[(4 * 20 + 15) * 4]);
        Assert.Contains(Content.Problems, problem => problem.Contains("nearest: pictures/Frame"));
    }

    [Fact]
    public async Task The_large_picture_of_a_film_leaves_the_memory_once_the_card_has_it()
    {
        using var content = new TestContent(("pictures/Still", "{ size: 400, shapes: [{ box: [50, 50], size: 100 }] }"));
        var (sprite, draw) = (Content.Get<Sprite>("pictures/Still"), Loop.Draw);
        Loop.Draw = static () => { };
        await sprite.PaintAhead();
        Loop.Draw = draw;

        var given = GiveToCard();
        GC.Collect();

        Assert.False(given.IsAlive);

        [MethodImpl(MethodImplOptions.NoInlining)]
        WeakReference GiveToCard() => new(sprite.HandOver());
    }

    [Fact]
    public void Particles_in_the_air_stay_when_no_more_come()
    {
        using var run = new TestRun();
        var smoke = new SceneObject("Smoke").Add<ParticleSystem>();
        (smoke.Rate, smoke.Life, smoke.Length) = (60, 1, 0.5f);
        run.Seconds(0.5f);
        Assert.InRange(smoke.Count, 28, 31);
        run.Frames(2);
        Assert.False(smoke.Playing);
        Assert.InRange(smoke.Count, 28, 31);
        run.Seconds(1.5f);
        Assert.Equal(0, smoke.Count);
    }
}
