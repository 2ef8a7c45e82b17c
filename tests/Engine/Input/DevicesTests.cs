using Raylib_cs;

/// <summary>What the player does between two frames of a slow machine.</summary>
[Collection("Display")]
public sealed class DevicesTests
{
    [WindowFact(OnlyOnLinux = true)]
    public void Every_notch_of_the_wheel_counts_however_slow_the_frame()
    {
        using var run = new TestRun();
        using var window = new Window(new() { Width = 320, Height = 180, Frames = int.MaxValue });
        run.Frames(2);
        var corner = Raylib.GetWindowPosition();
        Xdotool.Send($"mousemove {corner.X + 50} {corner.Y + 50}");
        Read();
        Xdotool.Send("click --delay 2 --repeat 10 4");
        Xdotool.Send("click --delay 2 --repeat 3 5");
        Assert.Equal(7, Read());

        float Read()
        {
            var turned = 0f;
            for (var frames = 10; frames > 0; frames--)
            {
                Devices.Read();
                run.Frames(1);
                turned += Input.Wheel;
            }
            return turned;
        }
    }

    /// <summary>As when the screen is locked, or the volume changed by its own key.</summary>
    [WindowFact(OnlyOnLinux = true)]
    public void While_another_program_has_the_keyboard_a_key_is_held_until_it_is_let_go_and_counts_when_it_is_pressed_again()
    {
        using var run = new TestRun();
        using var window = new Window(new() { Width = 320, Height = 180, Frames = int.MaxValue });
        run.Frames(2);
        var corner = Raylib.GetWindowPosition();
        Xdotool.Send($"mousemove {corner.X + 50} {corner.Y + 50} keydown w keydown d");
        Read();
        Assert.True(Input.Held(Key.W) && Input.Held(Key.D));
        using (Xdotool.TakeKeyboard())
        {
            Xdotool.Send("keyup w");
            Read();
            Assert.Equal((false, true), (Input.Held(Key.W), Input.Held(Key.D)));
        }
        Read();
        Assert.True(Input.Held(Key.D));
        Xdotool.Send("keydown w keyup d");
        Read();
        Assert.Equal((true, false), (Input.Held(Key.W), Input.Held(Key.D)));
        Xdotool.Send("keyup w");

        void Read()
        {
            for (var frames = 5; frames > 0; frames--)
            {
                Devices.Read();
                run.Frames(1);
            }
        }
    }

    [WindowFact(OnlyOnLinux = true)]
    public void A_key_is_called_what_the_system_says_stands_on_it()
    {
        const int Grave = 49, E = 0xe9;
        using var run = new TestRun();
        using var window = new Window(new() { Width = 320, Height = 180, Frames = int.MaxValue });
        var before = Xdotool.Sign(Grave, [E]);
        KeySigns.Read();
        Xdotool.Sign(Grave, before);
        Assert.Equal("É", $"{new Binding(Key.Grave)}");
        KeySigns.Read();
        Assert.Equal("Grave", $"{new Binding(Key.Grave)}");
    }
}
